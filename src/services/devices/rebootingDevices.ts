import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { api } from "../api";
import { getDevicesV1 } from "../slices/devices.slice";
import { rootReducer, store } from "../store";
import { isOnline } from "./ConnectionState";

/** A reboot takes up to three minutes, and the service a little longer to hear of its end. */
const AWAITED_FOR_MS = 240_000;

/** By device id. A device is still listed as online for a while after the signal, which is not yet its return. */
type Reboots = Record<string, { sentAt: number; wasSeenDown?: boolean }>;

const rebootsSlice = createSlice({
  name: "rebootingDevices",
  initialState: {} as Reboots,
  reducers: {
    rebootSent(reboots, { payload: { deviceId, sentAt } }: PayloadAction<{ deviceId: string; sentAt: number }>) {
      reboots[deviceId] = { sentAt };
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(api.util.resetApiState, () => ({}))
      .addMatcher(getDevicesV1.matchFulfilled, (reboots, { payload, meta }) => {
        for (const [deviceId, reboot] of Object.entries(reboots)) {
          const row = payload.items.find((item) => item.deviceId === deviceId);
          const isUp = isOnline(row?.connectionState);
          if (row && !isUp) reboot.wasSeenDown = true;
          if ((isUp && reboot.wasSeenDown) || meta.fulfilledTimeStamp > reboot.sentAt + AWAITED_FOR_MS) delete reboots[deviceId];
        }
      }),
}).injectInto(rootReducer);

/** The devices that were told to reboot and that no list has shown back yet. */
export const selectRebootingDevices = rebootsSlice.selectSlice;

export const expectReturnFromReboot = (deviceId: string) =>
  store.dispatch(rebootsSlice.actions.rebootSent({ deviceId, sentAt: Date.now() }));
