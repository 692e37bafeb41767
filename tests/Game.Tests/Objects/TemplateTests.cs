/*
 * Checks the templates as a whole, with one test walking Template.All for pictures that the shared
 * sheets lack, and the other collecting the template fields by reflection to see that a lookup by
 * name is unambiguous.
 */
using System.Reflection;

namespace Plinder.Tests;

public class TemplateTests
{
    [Fact]
    public void All_templates_show_pictures_that_the_sheets_hold()
    {
        _ = new Stage("P");             // some ask the scene for its size
        // A deferred query: the templates are built as Assert.Empty walks it, and each hit names
        // the template together with its picture.
        var missing =
            from template in Template.All
            from picture in template.Build().GetAll<SpriteRenderer>(alsoInactive: true)
            where picture.Name != null && SpriteSheets.Shared.Find(picture.Name) == null
            select $"{template}: {picture.Name}";
        Assert.Empty(missing);
    }

    [Fact]
    public void A_name_finds_one_template_or_says_that_it_was_given_twice()
    {
        Template.ReadAll(typeof(Player).Assembly);
        var offered = typeof(Player).Assembly.GetTypes()
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public))
            .Where(field => field.FieldType == typeof(Template) || field.FieldType == typeof(Template[]))
            .SelectMany(field => field.GetValue(null) switch { Template one => [one], Template[] many => many, _ => [] });
        Assert.All(offered, template => Assert.Same(template, Template.Named(template.Name)));

        // Making the two is enough to register them; the clash comes out at the lookup, not in the
        // second constructor.
        _ = (new Template("twin", _ => { }), new Template("twin", _ => { }));
        Assert.Contains("twin", Assert.Throws<InvalidOperationException>(() => Template.Named("twin")).Message);
    }
}
