/*
 * Holds the wire form of records to fixed rules by encoding records and decoding bytes through
 * proto_config. Round trips over records from RandomRecords show that writing and reading agree,
 * and the hand-written hex ties both to exact bytes, which a round trip alone cannot do. Reading
 * moves a position passed by ref, so a test sets it to 0 before each body and can check where it
 * ends.
 */
using System.Text.Json;
using Xunit;
using static Voidrim.Protocol.Tests.RandomRecords;

namespace Voidrim.Protocol.Tests;

public sealed class CodecTests
{
    /// <summary>
    /// The lists of a record are public fields, which System.Text.Json leaves out by default.
    /// Without this option a lost list would go unnoticed in the comparison.
    /// </summary>
    private static readonly JsonSerializerOptions WithLists = new() { IncludeFields = true };

    [Fact]
    public void Every_class_survives_the_wire()
    {
        var records = new RandomRecords(seed: 1);
        foreach (var type in Classes.Where(type => type.IsAssignableTo(typeof(IMessage))))
        {
            var sent = records.Make(type);
            var body = Encode(sent);
            var read = 0;
            var received = Decode(type, body, ref read);

            Assert.Equal(Json(sent), Json(received));
            Assert.Equal(body.Length, read);
        }
    }

    [Fact]
    public void A_long_list_keeps_its_content()
    {
        // 65,535 entries are the most a two-byte count can announce. The texts have 0 to 8 letters
        // of two bytes each, so a length counted in letters would fail here.
        var texts = Enumerable.Range(0, ushort.MaxValue).Select(i => new string('é', i % 9)).ToList();
        var read = 0;
        var body = Encode(new recv_show_message { parameter_list = texts });
        var received = (recv_show_message)Decode(typeof(recv_show_message), body, ref read);

        Assert.Equal(texts, received.parameter_list);
    }

    [Fact]
    public void An_id_stands_for_one_request_and_one_answer()
    {
        var messages = Classes.Where(type => type.IsAssignableTo(typeof(IMessage)));
        // A send_ class and a recv_ class may share a number, so the direction is part of the key.
        // Two send_ classes with the same number fail.
        Assert.Distinct(messages.Select(type => (type.Name.StartsWith("send_"), type.GetField("Id")!.GetRawConstantValue())));
    }

    /// <summary>
    /// A 00 marks an absent value and a 01 precedes a present one; counts and numbers are
    /// little-endian. So user_id 1000 is 01 E803000000000000, and "abc" is 01, the two-byte length
    /// 0300, then 616263. Null text is 00, but empty text is 01 0000. Entries of bid_list carry a
    /// second marker: 7 is 01 01 07000000, and 0 is 01 00.
    /// </summary>
    public static TheoryData<IRecord?, string> Examples => new()
    {
        { null, "00" },
        { new send_heart_beat(), "01" },
        {
            new send_battle_move_tid { is_index = true, battle_id = 258, bid_list = [7, 0] },
            "01 01 010201000000000000 0200 010107000000 0100 00"
        },
        { new send_private_chat { user_id = 1000, content = "abc" }, "01 01E803000000000000 010300616263" },
        { new send_private_chat { user_id = -1, content = "é" }, "01 01FFFFFFFFFFFFFFFF 010200C3A9" },
        { new send_private_chat { content = "" }, "01 00 010000" },
        { new send_private_chat(), "01 00 00" },
        { new recv_get_use_icon_list { icon_list = [5, -1] }, "01 0200 010500 01FFFF" },
        { new recv_show_message { result = -1, parameter_list = [null!, "x"] }, "01 01FFFFFFFF 00 0200 00 0101010078" },
        { new recv_get_bag_list { goods_list = [null!] }, "01 0100 00" },
        { new recv_ref_pond_goods_log(), "01 00" },

        // Some records are never none: an empty one travels in their place.
        { new recv_push_build_help_user(), "01 01 00 00 00 00" },
    };

    [Theory]
    [MemberData(nameof(Examples), DisableDiscoveryEnumeration = true)]
    public void Bytes_are_as_the_server_expects(IRecord? record, string bytes) =>
        Assert.Equal(bytes.Replace(" ", ""), Convert.ToHexString(Encode(record)));

    [Theory]
    [InlineData("01 0103000000 0105000000 00 0100000000 FFFF", 17)] // a present 0, and bytes left over
    [InlineData("02 0103000000 0105000000 00 00", 13)] // any byte but 0 means present
    public void Reads_what_others_write(string bytes, int read)
    {
        var position = 0;
        var reply = Assert.IsType<recv_buy_cargo>(proto_config.get_recv_obj(recv_buy_cargo.Id, Hex(bytes), ref position));

        Assert.Equal((3, 5, 0, 0), (reply.max_cargo_rig_num, reply.now_cargo_rig_num, reply.add_cargo_need_money, reply.result));
        // The first row takes 1 byte for the record, 5 for each of two numbers, 1 for the absent
        // one and 5 for the written 0, which makes 17; the FFFF stays unread. The second takes 1 +
        // 5 + 5 + 1 + 1 = 13.
        Assert.Equal(read, position);
    }

    [Fact]
    public void Absent_values_are_zero_empty_or_none()
    {
        var position = 0;
        var numbers = (recv_get_use_icon_list)proto_config.get_recv_obj(recv_get_use_icon_list.Id, Hex("01 0100 00"), ref position)!;
        position = 0;
        var texts = (recv_show_message)proto_config.get_recv_obj(recv_show_message.Id, Hex("01 00 00 0100 00"), ref position)!;

        Assert.Equal([0], numbers.icon_list);
        // A null entry is written as 00 too, so it comes back as empty text and not as null.
        Assert.Equal([""], texts.parameter_list);
        Assert.Equal("", new send_login().open_id);
    }

    [Theory]
    [InlineData(recv_login.Id, "")]
    [InlineData(recv_login.Id, "00")]
    [InlineData(back_index_user.Id, "01")] // a request side id
    [InlineData(0, "01")]
    [InlineData(10001, "01")]
    public void Nothing_comes_of_an_empty_body_or_an_unknown_id(ushort id, string bytes)
    {
        var position = 0;
        Assert.Null(proto_config.get_recv_obj(id, Hex(bytes), ref position));
        // Only the marker of an absent record is consumed; an empty body or an unknown id leaves
        // the position where it was.
        Assert.Equal(bytes == "00" ? 1 : 0, position);
    }

    [Theory]
    [InlineData(recv_get_rand_name.Id, "01 01 0A00 61626364")] // ten bytes of text announced, four there
    [InlineData(recv_login.Id, "01 01 0100")] // within a number
    [InlineData(recv_get_bag_list.Id, "01 FFFF 01")] // a list longer than the body
    public void A_body_cut_short_is_rejected(ushort id, string bytes) => Assert.Throws<InvalidDataException>(() =>
    {
        var position = 0;
        proto_config.get_recv_obj(id, Hex(bytes), ref position);
    });

    [Fact]
    public void Records_may_nest_but_not_without_end()
    {
        Assert.Equal(20, DepthRead(20));
        // Too deep a body has to end in an exception that can be caught, which a stack overflow in
        // .NET is not.
        Assert.Throws<InvalidDataException>(() => DepthRead(1_000));

        static int DepthRead(int depth)
        {
            var position = 0;
            // Each name is a marker, four absent values and a list of one, whose entry is the next
            // name. The last has an empty list, so depth 1 repeats nothing and writes that last
            // name alone.
            var names = string.Concat(Enumerable.Repeat("01 00 00 00 00 0100", depth - 1)) + "01 00 00 00 00 0000";
            var body = Hex("01 00" + names + "0000 00 00");
            var read = 0;
            for (var name = ((recv_battle_open)proto_config.get_recv_obj(recv_battle_open.Id, body, ref position)!).parameter_info;
                name is not null;
                name = name.name_list.FirstOrDefault())
            {
                read++;
            }

            return read;
        }
    }

    [Fact]
    public void What_cannot_travel_is_refused()
    {
        var equip = new proto_equip_info();
        equip.next_equip_info = equip;
        var mines = Enumerable.Repeat(0, 65_536).ToList();

        Assert.Throws<ArgumentException>(() => Encode(equip));
        // 32,768 letters would fit a two-byte length, but at two bytes each they make 65,536, one
        // too many. The limit is on bytes, not letters.
        Assert.Throws<ArgumentException>(() => Encode(new send_private_chat { content = new string('é', 32_768) }));
        Assert.Throws<ArgumentException>(() => Encode(new send_battle_move_tid { bid_list = mines }));
    }

    [Fact]
    public void Names_are_shown_translated_but_kept_as_they_came()
    {
        var key = new recv_push_build_help_user { short_user_name = { user_name = "npc_7" } };
        var plain = new recv_push_build_help_user { short_user_name = { user_name = "npc_7", is_no_key = true } };
        var asTyped = new send_update_user_name { user_name = "npc_7" };
        // Taken before the translator is set, so that the comparison below can show that
        // Frames.Write sends the name as it came, although Encode writes the translated one.
        var raw = Frames.Write(recv_push_build_help_user.Id, key);
        Names.Translate = name => name == "npc_7" ? "Pirate" : name;
        try
        {
            Assert.Equal(("Pirate", "npc_7", "npc_7"), (key.short_user_name.user_name, plain.short_user_name.user_name, asTyped.user_name));
            Assert.Contains("Pirate", System.Text.Encoding.UTF8.GetString(Encode(key)));
            Assert.Contains("npc_7", System.Text.Encoding.UTF8.GetString(Encode(asTyped)));
            Assert.Equal(raw, Frames.Write(recv_push_build_help_user.Id, key));
        }
        finally
        {
            // The translator is static and would otherwise stay in force for tests that run later.
            Names.Translate = name => name;
        }
    }

    private static IRecord Decode(Type type, byte[] body, ref int read)
    {
        var id = (ushort)type.GetField("Id")!.GetRawConstantValue()!;
        var record = type.Name.StartsWith("recv_")
            ? proto_config.get_recv_obj(id, body, ref read)
            : proto_config.get_send_obj(id, body, ref read);
        Assert.IsType(type, record);
        return record!;
    }

    /// <summary>
    /// The runtime type is passed because serializing as IRecord would cover only what the
    /// interface declares.
    /// </summary>
    private static string Json(IRecord record) => JsonSerializer.Serialize(record, record.GetType(), WithLists);

    private static byte[] Hex(string bytes) => Convert.FromHexString(bytes.Replace(" ", ""));
}
