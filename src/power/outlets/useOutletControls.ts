import { useState } from "react";
import { useDispatch } from "react-redux";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceWidgetDetails } from "~/device-page/record/useDeviceWidgetDetails";
import { usePowerUnitStatus } from "~/device-page/record/usePowerUnitStatus";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { readAfterWrite } from "~/services/cachePatches";
import { failureMessage } from "~/services/failure";
import { useGetVoltaroAlloutletsconfigV1Query } from "~/services/slices/voltaroAlloutletsconfigV1.slice";
import { voltaroStatusV1Api } from "~/services/slices/voltaroStatusV1.slice";
import type { AppDispatch } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type OutletControlsRecord, outletCommandErrorMessage, overlayReads } from "./outlet";
import { usePostVoltaroOutletoffV1Mutation } from "./voltaroOutletoffV1.slice";
import { usePostVoltaroOutletonV1Mutation } from "./voltaroOutletonV1.slice";
import { usePostVoltaroOutletresetV1Mutation } from "./voltaroOutletresetV1.slice";
import { usePostVoltaroResetalloutletsV1Mutation } from "./voltaroResetalloutletsV1.slice";

type Request = { unwrap(): Promise<unknown> };

/** A power unit's outlets and the commands for them. A command changes no value itself: it has the unit read again. */
export function useOutletControls({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const sources = useDeviceWidgetDetails<OutletControlsRecord>(deviceId, widgetData);
  const status = usePowerUnitStatus(deviceId);
  const config = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, { skip: !deviceId, refetchOnMountOrArgChange: true });

  const [postOn] = usePostVoltaroOutletonV1Mutation();
  const [postOff] = usePostVoltaroOutletoffV1Mutation();
  const [postReset] = usePostVoltaroOutletresetV1Mutation();
  const [postResetAll, { isLoading: isResettingAll }] = usePostVoltaroResetalloutletsV1Mutation();
  const [lastCommand, setLastCommand] = useState<{ outlet: number }>();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { onUpdateDevice } = useDevice();
  const dispatch = useDispatch<AppDispatch>();

  async function carryOut(request: Request, successText: string, failureText: (code: number) => string) {
    try {
      await request.unwrap();
      enqueueSuccessSnackbar(successText);
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failureMessage(failure)?.code ?? 0));
    }
    status.releaseLatch();
    await dispatch(readAfterWrite(voltaroStatusV1Api.endpoints.getVoltaroStatusV1, { deviceId }));
    // The status tiles show the unit's draw.
    onUpdateDevice();
  }

  async function whileBusy(outlet: number, work: Promise<void>) {
    const command = { outlet };
    setLastCommand(command);
    await work;
    setLastCommand((last) => (last === command ? undefined : last));
  }

  function turn(outlet: number, direction: "on" | "off") {
    const request = (direction === "on" ? postOn : postOff)({ deviceId, outlet });
    const failureText = (code: number) => outletCommandErrorMessage(code, outlet, direction);
    whileBusy(outlet, carryOut(request, `Outlet ${outlet} turned ${direction} successfully.`, failureText));
  }

  function reset(outlet: number) {
    const failureText = () => `Unable to reset outlet ${outlet}. Please try again.`;
    whileBusy(outlet, carryOut(postReset({ deviceId, outlet }), `Outlet ${outlet} has been reset successfully.`, failureText));
  }

  function resetAll() {
    carryOut(
      postResetAll({ deviceId }),
      "All outlets have been reset successfully.",
      () => "Unable to reset all outlets. Please try again.",
    );
  }

  return {
    unit: overlayReads(deviceDetails, sources.data, status.data, config.currentData),
    isLoading: sources.isLoading,
    /** The number of the outlet whose command started last, until the status after it has been read. */
    busyOutlet: lastCommand?.outlet,
    isResettingAll,
    turn,
    reset,
    resetAll,
  };
}
