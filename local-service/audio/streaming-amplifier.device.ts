/*
 * Describes a streaming amplifier as a device record whose widgets lead to its inputs, outputs,
 * triggers and two named settings. The settingName of a device setting must match a key of
 * namedChoices in the settings routes, since the route's path is made from that key.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * The values are strings and must stay among the standbyDelay choices of the settings routes,
 * which compare strictly: "15" is accepted there, while the number 15 is refused.
 */
const standbyDelays = [
  { display: "Never", value: "0" },
  { display: "15 minutes", value: "15" },
  { display: "1 hour", value: "60" },
];

// The type "ORRIN" would make it a second automation controller of Pier 7; it has that type at a site of its own.
export default {
  name: "Lounge amplifier",
  brand: "Orrin",
  model: "OR-SA1",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "3.4.3",
  widgets: [
    detailsTab(detailsCard(), {
      type: "ORRIN_IO",
      title: "Inputs & Outputs",
      options: [{ hasZones: true, hasOutputs: true, hasAccessories: true }],
    }),
    configureTab(
      { type: "OUTPUTS_INPUTS_LINK", title: "Outputs & Inputs" },
      { type: "ORRIN_TRIGGERS_LINK", title: "Triggers" },
      {
        type: "ORRIN_DEVICE_SETTING",
        title: "Status Light",
        options: [{ settingName: "statusLight", description: "Show the light on the front", valueType: "boolean" }],
      },
      {
        type: "ORRIN_DEVICE_SETTING",
        title: "Standby",
        options: [
          {
            settingName: "standbyDelay",
            description: "Rest after silence",
            valueType: "list",
            valueLabel: "After",
            valueMetaData: standbyDelays,
          },
        ],
      },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
