/*
 * Sample outdoor display. The details tab shows the panel asking for authorization above the
 * tables of outputs and inputs, and the configuration tab takes the key before picture mode, mute
 * and the link to the IP settings.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * `display` is the text shown and `value` what stands for it, and the two can differ: "Standard"
 * is "normal".
 */
const pictureModeOption = {
  settingName: "pictureMode",
  description: "Select picture mode",
  valueLabel: "Picture Mode",
  valueType: "list",
  valueMetaData: [
    { display: "Vivid", value: "vivid" },
    { display: "Standard", value: "normal" },
  ],
};

/** An outdoor display that still waits for its authorization key. */
export default {
  name: "Terrace display",
  brand: "Solvane",
  model: "SV-V4-65",
  type: "TELEVISION",
  class: "VELMORA",
  firmware: "3.0.7",
  widgets: [
    detailsTab(
      detailsCard(),
      { type: "SOLVANE_AUTHORIZATION_NEEDED_PANEL" },
      { type: "SOLVANE_OUTPUT_TABLE" },
      { type: "SOLVANE_INPUTS_TABLE" },
    ),
    configureTab(
      { type: "SOLVANE_AUTHORIZATION_KEY" },
      { type: "SOLVANE_PICTURE_MODE", options: [pictureModeOption] },
      { type: "SOLVANE_MUTE" },
      ipSettingsLink,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
