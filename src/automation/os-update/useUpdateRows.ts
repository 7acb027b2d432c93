/*
 * Loads the update rows in two stages: the project and the device list are read first, then one
 * load runs for the string `inputs` built from them. That string both triggers the effect and tags
 * the stored result, so comparing the two tells whether the rows belong to the present facts.
 * While it is undefined nothing is loaded.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { failureText } from "~/services/failure";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useControllerRows } from "../project/useControllerRows";
import { loadUpdateRows } from "./loadUpdateRows";
import type { ControllerUpdateDevice } from "./updateRules";

/** `inputs` names what was loaded for. */
type Loaded = { inputs?: string; rows: ControllerUpdateDevice[]; error: string };

const FAILURE_TEXT = "An error occurred";

/** Finds the location's primary controller and, unless that is another device, loads all that its update would reach. */
export function useUpdateRows(locationId: string, deviceId: string, isUpdating: boolean) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const project = useControllerRows(locationId, ON_OPENING);
  const list = useGetDevicesV1Query(locationId ? locationDevicesQuery(locationId) : skipToken, ON_OPENING);
  const listRead = useReadOnOpening(list);
  const [loaded, setLoaded] = useState<Loaded>({ rows: [], error: "" });
  // Being part of `inputs`, a higher number forces a load even when no device has changed.
  const [attempt, setAttempt] = useState(0);

  // An update leaves other versions behind; with them the rows below load anew.
  const wasUpdating = useRef(isUpdating);
  const hearOfUpdate = useEffectEvent(() => {
    // Only a step from true to false refetches. On mount the ref equals the prop, so nothing
    // happens then.
    if (wasUpdating.current && !isUpdating) list.refetch();
    wasUpdating.current = isUpdating;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is the occasion
  useEffect(() => hearOfUpdate(), [isUpdating]);

  const primaryId =
    project.automationAccountsResponse?.account?.controllerId || project.controllers?.find(({ registered }) => registered)?.deviceId;
  const devices = list.currentData?.items ?? [];
  const isWaiting = Boolean(locationId) && (project.isLoading || listRead === "waiting");
  const isSiteUnknown = listRead === "failed" || (!primaryId && project.areProjectsUnknown);
  const belongsElsewhere = Boolean(primaryId) && primaryId !== deviceId;

  // Other screens poll the list. What has no bearing on the rows must not take the page away, with its open dialog.
  const facts = devices
    .filter(({ type }) => type === "KEYSTEAD" || type === "ORRIN")
    .map((one) => [one.deviceId, one.name, one.roomId, one.lanAddress, one.macAddress, one.connected, one.firmware]);
  // Equal facts give an equal string, so a poll that returns new objects with the same values does
  // not start the effect again, while a changed firmware does.
  const inputs = isWaiting || isSiteUnknown || belongsElsewhere ? undefined : JSON.stringify([attempt, primaryId, deviceId, facts]);
  const load = useEffectEvent(() => loadUpdateRows({ locationId, deviceId, primaryId, devices }));

  useEffect(() => {
    if (!inputs) return;
    // Cleared when `inputs` changes or the page goes, so that a slow earlier answer cannot
    // overwrite a later one.
    let isNewest = true;
    load().then(
      (rows) => {
        if (!isNewest) return;
        // An empty array replaces the rows; a missing result keeps the earlier ones and sets only
        // the error.
        if (rows) setLoaded({ inputs, rows, error: rows.length ? "" : "No device data available" });
        else setLoaded((earlier) => ({ inputs, rows: earlier.rows, error: "No update devices found" }));
      },
      (failure) => {
        if (!isNewest) return;
        const error = failureText(failure, FAILURE_TEXT);
        // The tag is stored on failure too; without it isLoading would stay true.
        setLoaded({ inputs, rows: [], error });
        enqueueErrorSnackbar(error);
      },
    );
    return () => {
      isNewest = false;
    };
  }, [inputs, enqueueErrorSnackbar]);

  // New `inputs` differ from the stored tag at once, so isLoading is true in that same render,
  // before the effect has run.
  return {
    primaryId,
    belongsElsewhere,
    rows: isSiteUnknown ? [] : loaded.rows,
    error: isSiteUnknown ? failureText(list.error, FAILURE_TEXT) : loaded.error,
    isLoading: isWaiting || belongsElsewhere || (inputs !== undefined && inputs !== loaded.inputs),
    reload() {
      project.retry();
      setAttempt(attempt + 1);
    },
  };
}
