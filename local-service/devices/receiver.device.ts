import { activitiesAndNotes, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** Its widgets carry their data in the record. */
export default {
  name: "Cinema receiver",
  brand: "Sorvent",
  model: "SR-7200",
  type: "AUDIO",
  class: "VELMORA",
  firmware: "6.0.2",

  widgets: [
    detailsTab(
      detailsCard(),
      { type: "KEY_VALUE_CARD", title: "Now Playing", content: { Input: "Streamer", Volume: 42, "Sound Mode": "Surround" } },
      {
        type: "TABLE",
        title: "Inputs",
        columns: ["Input", "Name", "Manual"],
        content: [
          ["HDMI 1", "Streamer", "https://manuals.example/streamer"],
          ["HDMI 2", "Game console", ""],
          ["Optical", "Television", ""],
        ],
      },
      {
        type: "COLLAPSE_CARD",
        title: "Diagnostics",
        widgets: [
          { type: "VALUE_TABLE", title: "Speakers", content: { Layout: "7.1.2", Impedance: "8 ohms", Calibration: "Done" } },
          { type: "RAW_DATA", title: "Last Report", content: { hdmi: { link: "up", hdcp: "2.3" }, errors: [] } },
        ],
      },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
