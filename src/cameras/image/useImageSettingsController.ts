/*
 * Gathers what an image settings page needs for the camera in the route: the settings, a still
 * picture, derived display flags and the functions that write. Ordinary changes go out at once and
 * are followed by a new read. The frequency is different: it is held locally until
 * setOculinImageSettings sends it, which then leaves for the location's devices.
 */
import { useRef, useState } from "react";
import { useNavigate } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isFirstLoad } from "~/services/isFirstLoad";
import { locationAddress } from "~/services/session/addresses";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCameraSnapshotQuery } from "../picture/useCameraSnapshotQuery";
import { useCameraDeviceType } from "../useCameraDeviceType";
import { type ImageSettings, imageQualitySliders } from "./ImageSettings";
import { useImageSettings } from "./useImageSettings";

/**
 * Derived from the hook's return value, so the type follows whenever a member is added or removed
 * there.
 */
export type ImageSettingsController = ReturnType<typeof useImageSettingsController>;

const OUTCOMES = { success: "Camera configuration updated", failure: "There was an issue updating the camera configuration" };

/** The image settings of the route's camera, its still picture, and the ways to change them. */
export function useImageSettingsController() {
  const { customerId = "", locationId = "", deviceId } = useDeviceMatch().params;
  const { read, settings, write, isRestoring, restoreDefaults } = useImageSettings(deviceId);
  const { isFloodlightCamera, isWirelessFloodlightCamera } = useCameraDeviceType(useDeviceFacts(deviceId).data);
  const snapshot = useCameraSnapshotQuery({ deviceId });
  // Based on the plain read, not on settings, so changes still under way do not reach the chosen
  // frequency.
  const [frequencyValue, setFrequencyValue] = useFollowingState(read.currentData?.frequency ?? "");
  // State in place of a ref object: passing the setter as the ref causes a render when the canvas
  // is attached, and users of canvas then receive the element.
  const [canvas, canvasRef] = useState<HTMLCanvasElement | null>(null);
  const imageRef = useRef<HTMLImageElement>(null);
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();

  const updateImageSettings = (changes: ImageSettings) => write(changes, { ...OUTCOMES, readsAgain: true });

  /** A new frequency reboots the camera, so there is nothing left to do on its pages. */
  async function setOculinImageSettings(values: ImageSettings = {}) {
    // The held frequency is spread last and wins over one in values. It is sent even when the user
    // changed only other fields.
    const isSaved = await write({ ...values, frequency: frequencyValue }, OUTCOMES);
    // Someone who has already gone elsewhere is not pulled away, and after a failed write the page
    // stays open.
    if (isSaved && isStillShown()) navigate(locationAddress({ customerId, locationId }, "devices"));
  }

  // Both motors are required. A camera with zoom but no focus gets neither the motorized nor the
  // PTZ component, even if it can pan and tilt.
  const hasLensMotors = Boolean(settings?.focusSupported && settings.zoomSupported);
  // Until settings arrive, the fallbacks give numbers of 0, empty lists and empty text, so
  // consumers need no checks for these. revertToDefault restores without the explicit read that
  // restoreDefaultsAndRead adds.
  return {
    imageSettingsRead: read,
    imageSettingsData: settings,
    isLoading: isFirstLoad(read),
    imageQualityData: imageQualitySliders(settings, updateImageSettings),
    shutterValueData: {
      shutterModeValue: Number(settings?.shutterMode ?? 0),
      shutterSpeedValue: settings?.shutterValue ?? 0,
      shutterSpeedLimit: settings?.shutterUpLimit ?? 0,
      shutterValuesSupported: settings?.shutterValuesSupported ?? [],
    },
    displayPtzComponent: hasLensMotors && Boolean(settings?.panTiltSupported),
    displayMotorized4KComponent: hasLensMotors,
    nightLightModeDisplayOptions: settings?.illuminationMode === "whiteLight" && ["auto", "manual"].includes(settings.whiteLight ?? ""),
    isFloodlightCamera,
    isWirelessFloodlightCamera,
    frequencyValue,
    setFrequencyValue,
    image: snapshot.data?.result.data ?? "",
    snapshotDataIsLoading: snapshot.isLoading,
    refetchSnapshotData: snapshot.refetch,
    canvas,
    canvasRef,
    imageRef,
    updateImageSettings,
    setOculinImageSettings,
    isRestoring,
    revertToDefault: restoreDefaults,
  };
}
