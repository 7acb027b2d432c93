/*
 * Builds the starting state of a wall plate, with the settings of every kind side by side, so one
 * lookup by device id serves all the plate routes. Those routes change the returned object in
 * place or swap out its parts.
 */
import type { AurixBluetoothSettings } from "~/audio/bluetooth/bluetooth.slice";
import type { AurixRcaSettings, AurixXlrSettings } from "~/audio/plates/plates.slice";
import type { AurixLinkedDspZone, AurixSplSettings } from "~/audio/spl/spl";
import { stateById } from "../world";

type WallPlate = {
  spl: AurixSplSettings;
  linkedDspZones: AurixLinkedDspZone[];
  bluetooth: AurixBluetoothSettings;
  xlr: AurixXlrSettings;
  rca: AurixRcaSettings;
  /**
   * The id of the zone that the sound meter is mapped to. It starts at 0, the same zone as
   * linkedDspZoneId in the meter's device record.
   */
  currentZone: number;
};

/**
 * Spread into both linked zones, so each has its own copy of these fields.
 */
const processor = { dspDeviceId: "dsp-amplifier-1", dspDeviceName: "Dining amplifier" };

/** The settings of all kinds of plate; a device uses those of its own kind. */
export const wallPlateOf = stateById(
  (): WallPlate => ({
    spl: { ledBrightness: 2 },
    xlr: { gain: -12, preampGain: 24, ledBrightness: 2, isPhantomPowerEnabled: true },
    rca: { gain: -6, preampGain: 0, ledBrightness: 1 },
    currentZone: 0,
    linkedDspZones: [
      { ...processor, dspZoneId: 0, dspZoneName: "Dining room", dataReadRate: 1, thresholdLevelAlert: 90, dataRetentionDays: 14 },
      { ...processor, dspZoneId: 1, dspZoneName: "Bar" },
    ],
    bluetooth: {
      isNfcPairingEnabled: true,
      pairButtonHoldTime: 3,
      ledBrightness: 2,
      devices: [
        { name: "Manager's phone", macAddress: "02:5A:10:4C:7E:21", isConnected: true },
        { name: "Band's tablet", macAddress: "02:5A:10:9B:33:C8", isConnected: false },
      ],
    },
  }),
);
