namespace Plinder.Tests;

public class TemplateTests
{
    [Fact]
    public void All_templates_show_pictures_that_the_sheets_hold()
    {
        _ = new Stage("P");             // some ask the scene for its size
        var missing =
            from template in Template.All
            from picture in template.Build().GetAll<SpriteRenderer>(alsoInactive: true)
            where picture.Name != null && SpriteSheets.Shared.Find(picture.Name) == null
            select $"{template}: {picture.Name}";
        Assert.Empty(missing);
    }
}
