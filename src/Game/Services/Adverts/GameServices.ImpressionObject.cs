/*
 * Holds the particulars of one advert as plain strings, blank at the start and again after Clear,
 * so that one object can be filled more than once.
 */
namespace Plinder;

public static partial class GameServices
{
    /// <summary>What the advert service tells about one advert that was seen.</summary>
    public sealed class ImpressionObject
    {
        public string adunit_id = "", adunit_name = "", adunit_format = "";
        public string id = "", currency = "", publisher_revenue = "";
        public string network_name = "", network_placement_id = "";
        public string adgroup_id = "", adgroup_name = "", adgroup_type = "", adgroup_priority = "";
        public string country = "", precision = "";

        /// <summary>
        /// Goes by the unit's id alone: other fields may be filled and the object still counts as
        /// empty.
        /// </summary>
        public bool IsEmpty() => string.IsNullOrEmpty(adunit_id);
        /// <summary>
        /// Compared exactly, capitals included.
        /// </summary>
        public bool IsRewarded() => adunit_format == "Rewarded Video";

        /// <summary>
        /// A field that is added needs its place here too, or it carries over to the next advert.
        /// </summary>
        public void Clear()
        {
            adunit_id = adunit_name = adunit_format = "";
            id = currency = publisher_revenue = "";
            network_name = network_placement_id = "";
            adgroup_id = adgroup_name = adgroup_type = adgroup_priority = "";
            country = precision = "";
        }
    }
}
