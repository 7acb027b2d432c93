import { useEffect, useEffectEvent, useMemo } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { findOption, type Option } from "../../site/AccessPointMetadata";
import { type AccessPointItem, lacksAfc } from "../AccessPointItem";
import type { AccessPointsFormValues, RadioValues } from "../AccessPointsFormValues";
import { type BandOptions, editableBands, getBandOptions } from "./radioBands";

type Given = { channelOptimizationMode: string; radioItem: AccessPointItem; radioNum: number };

/** The options of each band's selects. A change of mode narrows the widths and so the channels: both follow. */
export function useRadioBandOptions({ channelOptimizationMode, radioItem, radioNum }: Given) {
  const { setValue, formState } = useFormContext<AccessPointsFormValues>();
  const path = `data.${radioNum}.currentSettings` as const;
  const values = useWatch<AccessPointsFormValues, typeof path>({ name: path });
  const opened = formState.defaultValues?.data?.[radioNum]?.currentSettings as RadioValues;

  const bands = useMemo(
    () => editableBands(radioItem).map((band) => getBandOptions({ radioItem, channelOptimizationMode, values, opened }, band)),
    [radioItem, channelOptimizationMode, values, opened],
  );

  const correct = useEffectEvent(({ band, values, bandwidths, channels, isAsOpened }: BandOptions) => {
    /** Answers whether it changed the field. */
    function ensureValidSelection(field: "channel" | "channelWidth", options: Option[]) {
      const isUntouched = isAsOpened && !values[field];
      if (options.length === 0 || isUntouched || findOption(options, values[field])) return false;
      setValue(`${path}.${band}.${field}`, String(options[0].requestValue));
      return true;
    }
    // The channels of a width that is about to go say nothing about the channel.
    if (!ensureValidSelection("channelWidth", bandwidths)) ensureValidSelection("channel", channels);
  });
  useEffect(() => {
    for (const band of bands) correct(band);
  }, [bands]);

  return { bands, disableBand6: lacksAfc(radioItem) };
}
