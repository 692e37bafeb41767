namespace Plinder.Tests;

public class ChunkFileTests
{
    static ChunkFile Read(string inside, string size = """w="14" h="20" """)
        => ChunkFile.Read($"<level {size}>{inside}</level>", "Levels/test");

    [Theory]
    [InlineData("tile11,-:12,tile12", "tile11 0 1|- 0 12|tile12 0 1")]
    [InlineData("trap04@90:3,,x@-90", "trap04 90 3| 0 1|x -90 1")]
    public void A_layer_is_names_with_a_turn_and_a_count(string text, string expected)
    {
        var layer = Assert.IsType<ChunkLayer>(Assert.Single(Read($"<fg>{text}</fg>").Entries));
        Assert.Equal(1, layer.Number);
        Assert.Equal(expected, string.Join('|', layer.Tiles.Select(t => $"{t.Name} {t.Rotation} {t.Count}")));
    }

    [Fact]
    public void Everything_comes_in_the_order_of_the_file_and_strangers_are_passed_over()
    {
        var file = ChunkFile.Read("""
            <?xml version="1.0"?>
            <doc>
              <level w="3" h="2">
                <difficulty>1</difficulty><enemy sx="0" sy="1" properties="a"/>
                <active>-:6</active>
                <!-- a note --><odd><path x="9"/></odd>
                <bg><!-- voids the layer -->tile11</bg>
                <path x="1" y="0" pts="[1,0]>[1,1]"/>
                <conn sx="1" sy="2" mx="3" my="4"/>
                <traps properties="saw#"/><difficulty>0.5</difficulty>
                <autotiles><autotile_type x="2" y="1">15</autotile_type></autotiles>
              </level>
              <level w="9" h="9"><active>-:81</active></level>
            </doc>
            """, "Levels/test");
        Assert.Equal((3, 2), (file.Width, file.Height));
        Assert.Equal([typeof(ChunkEnemy), typeof(ChunkLayer), typeof(ChunkPath), typeof(ChunkConnection)],
            file.Entries.Select(e => e.GetType()));
        Assert.Equal([(1, 0), (1, 1)], ChunkPath.Cells(((ChunkPath)file.Entries[2]).Points));
        Assert.Equal([new StoredAutotile(2, 1, 15)], file.Autotiles);
        Assert.Equal(0.5f, file.Header.Difficulty);
        Assert.Equal(["saw", ""], Assert.Single(file.Header.Traps));
    }

    [Fact]
    public void A_text_without_a_level_is_an_empty_piece()
    {
        var file = ChunkFile.Read("<other/>", "Levels/test");
        Assert.Equal((0, 0), (file.Width, file.Height));
        Assert.Null(file.Header.Difficulty);
    }

    [Theory]
    [InlineData("""w="14" """, "", "h")]
    [InlineData("""w="0" h="20" """, "", "0 x 20")]
    [InlineData("""w="14" h="99999999" """, "", "99999999")]
    [InlineData("""w="14" h="20" """, "<active>-:2000000000</active>", "2000000000")]
    [InlineData("""w="14" h="20" """, "<active>a,b:2147483647</active>", "b:2147483647")]
    [InlineData("""w="14" h="20" """, "<active>a@-2147483648</active>", "a@-2147483648")]
    [InlineData("""w="14" h="20" """, "<active>a:-3</active>", "a:-3")]
    [InlineData("""w="14" h="20" """, """<path x="1" y="x" pts=""/>""", "x")]
    [InlineData("""w="14" h="20" """, """<path x="1" y="1" pts="[3,up]>[2,2]"/>""", "up")]
    [InlineData("""w="14" h="20" """, "<active>-</fg>", "line 1")]
    public void A_broken_file_is_refused_with_one_line_that_names_it(string size, string inside, string told)
    {
        var error = Assert.Throws<InvalidDataException>(() => Read(inside, size));
        Assert.StartsWith("Levels/test", error.Message);
        Assert.Contains(told, error.Message);
        Assert.DoesNotContain('\n', error.Message);
    }

    [Fact]
    public void A_file_from_outside_cannot_swell_or_fetch()
    {
        const string bomb = """<!DOCTYPE level [<!ENTITY a "aaaaaaaaaa"><!ENTITY b SYSTEM "file:///etc/hostname">]>"""
            + """<level w="14" h="20"><active>&a;&b;</active></level>""";
        Assert.Throws<InvalidDataException>(() => ChunkFile.Read(bomb, "Levels/test"));
    }

    [Fact]
    public void The_library_holds_the_pieces_by_their_path()
    {
        Assert.NotNull(ChunkLibrary.Text("Levels/chunk0"));
        Assert.Null(ChunkLibrary.Text("Levels/Chunk0"));
    }
}
