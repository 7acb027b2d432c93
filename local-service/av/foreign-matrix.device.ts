/*
 * Data record for a matrix laid over `foreignDevice`: one card group under `IP` holds two outputs,
 * which share the same action, inputs and initial selection.
 */
import { cardGroup, foreignDevice } from "../agent/protocolData";
import type { DeviceRecord } from "../world";

const output = { action: "route", inputs: ["Satellite", "Streamer", "Console"], selectedInput: "Satellite" };

export default {
  ...foreignDevice,
  name: "Lounge matrix",
  brand: "Crossway",
  model: "CW-32",
  type: "MATRIX",
  protocols: {
    IP: [
      cardGroup("Output", "Outputs", [
        { ...output, number: 1, name: "Lounge" },
        { ...output, number: 2, name: "Terrace" },
      ]),
    ],
  },
} satisfies DeviceRecord;
