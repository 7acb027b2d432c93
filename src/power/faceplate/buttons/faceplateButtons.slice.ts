/*
 * Reads, writes and triggers the buttons of a faceplate through the shared api. A read is given
 * its lists on arrival, down to the outlets of a custom action's row, and then serves both the
 * form and the stored record. A write patches that cached read button by button and marks it for
 * reading again. A trigger leaves the buttons as they are and marks the status and attached-unit
 * reads instead, since firing a button can switch outlets.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post, put } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { FaceplateButton, FaceplateButtonConfig } from "./faceplateButtons";

/** How each attached unit took a request; an empty `error` means well. */
export type PerDeviceAnswer = { devicesResponse?: { deviceName: string; error?: string }[] };

type ButtonsUpdate = Pick<FaceplateButtonConfig, "buttons" | "attachedDevices"> & { deviceId: string };

const BUTTONS = "voltaroFaceplatebuttonsV1";
const READINGS = ["voltaroStatusV1", "voltaroFaceplateattachedV1"] as const;

const withRowOutlets = (button: FaceplateButton): FaceplateButton => ({
  ...button,
  outletsPerAction: button.outletsPerAction.map((row) => withLists(row, "outlets")),
});

const faceplateButtonsApi = api.enhanceEndpoints({ addTagTypes: [BUTTONS, ...READINGS] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroFaceplatebuttonsV1: build.query<FaceplateButtonConfig, { deviceId: string }>({
      query: getListUnder("buttons")("v1/voltaro/faceplatebuttons"),
      // Spreading absent metadata gives an empty object, so withLists has something to work on
      // here. The rows are completed last, once outletsPerAction itself has been through
      // withLists.
      transformResponse: (answer: FaceplateButtonConfig) => ({
        ...withLists(answer, "attachedDevices"),
        metadata: withLists({ ...answer.metadata }, "buttonsConnected", "customActions"),
        buttons: answer.buttons.map((button) => withLists(button, "allOutlets", "outletsPerAction")).map(withRowOutlets),
      }),
      providesTags: [BUTTONS],
    }),
    putVoltaroFaceplatebuttonsV1: build.mutation<PerDeviceAnswer, ButtonsUpdate>({
      query: put("v1/voltaro/faceplatebuttons"),
      // The void return type is written out because the body refers to faceplateButtonsApi, which
      // is still being defined; inferring it would make the type depend on itself.
      onQueryStarted({ deviceId, buttons: written }, mutation): void {
        const patch = patchOne(faceplateButtonsApi.endpoints.getVoltaroFaceplatebuttonsV1, { deviceId }, ({ buttons }) => {
          for (const button of buttons) {
            // Object.assign ignores undefined, so a cached button that was not written stays as it
            // is.
            Object.assign(
              button,
              written.find(({ defaultName }) => defaultName === button.defaultName),
            );
          }
        });
        patchOnSuccess(mutation, reportedLate(patch, { itemKey: ["defaultName"] }));
      },
      invalidatesTags: [BUTTONS],
    }),
    postVoltaroFaceplatetriggerV1: build.mutation<PerDeviceAnswer, { deviceId: string; button: string; version: "1" }>({
      query: post("v1/voltaro/faceplatetrigger"),
      invalidatesTags: READINGS,
    }),
  }),
});

export const { useGetVoltaroFaceplatebuttonsV1Query, usePutVoltaroFaceplatebuttonsV1Mutation, usePostVoltaroFaceplatetriggerV1Mutation } =
  faceplateButtonsApi;

export const storedFaceplateButtons = (deviceId: string) =>
  storedRecord(faceplateButtonsApi.endpoints.getVoltaroFaceplatebuttonsV1, { deviceId });
