import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type PtzPadAction = "LeftUp" | "Up" | "RightUp" | "Left" | "Right" | "LeftDown" | "Down" | "RightDown" | "Stop";
export type PtzZoomFocusAction = "ZoomOut" | "ZoomIn" | "Far" | "Near" | "Stop";

/** The camera moves until it is told "Stop"; only "OneKeyFocus" ends by itself. */
type MotorCommand = { deviceId: string; action: PtzPadAction | PtzZoomFocusAction | "OneKeyFocus" };

/** `ptzId` names a window of a fisheye camera. */
type PtzMove = MotorCommand & { speed?: number; ptzId?: number | string };

export const { usePostOculinPtzV1Mutation, usePostOculinZoomfocusV1Mutation } = api.injectEndpoints({
  endpoints: (build) => ({
    postOculinPtzV1: build.mutation<ServiceAnswer, PtzMove>({ query: post("v1/oculin/ptz") }),
    postOculinZoomfocusV1: build.mutation<ServiceAnswer, MotorCommand>({
      query: post("v1/oculin/zoomfocus"),
    }),
  }),
});
