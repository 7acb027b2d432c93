import { countText } from "~/services/format/pluralize";
import { parseWallTime, type WallTime } from "~/services/time-zones/siteClock";
import type { ControlValue, Routine, RoutineCommand, RoutineControl } from "../routine";

export type ControlChange = Pick<RoutineControl, "command" | "extraParameters"> & {
  name: string;
  value: ControlValue;
  /** The user is typing or has gone on to another control, and neither may close under their hands. */
  keepsOthersOpen?: boolean;
};

export type ControlProps = RoutineControl & {
  /** Answers whether the controller has accepted the change. After a refusal it has been read again. */
  onChange(change: ControlChange): Promise<boolean>;
};

/** Reports a control's new value; with `isBare`, without the values of the controls that it is linked to. */
export function report(
  { id, command, extraParameters, onChange }: ControlProps,
  value: ControlValue,
  { isBare = false, keepsOthersOpen = false } = {},
) {
  return onChange({ name: id, command, value, extraParameters: isBare ? [] : extraParameters, keepsOthersOpen });
}

/** All controls of its section. */
export const controlsBeside = (id: string, { configuration }: Routine): RoutineControl[] =>
  configuration?.sections?.map(({ objects = [] }) => objects).find((controls) => controls.some((control) => control.id === id)) ?? [];

export function resolveExtraParameters(
  links: RoutineControl["extraParameters"],
  controls: RoutineControl[],
): RoutineCommand["extraParameters"] {
  return (links ?? []).flatMap(({ name, objectLinkId }) => {
    const value = controls.find(({ id }) => id === objectLinkId)?.value;
    return value === undefined || value === null ? [] : [{ name, value }];
  });
}

export const momentFormats = { date: "YYYYMMDD", datetime: "YYYYMMDDHHmm", time: "HHmm" };
export type MomentKind = keyof typeof momentFormats;

/** As the controller's clock shows it. A time alone is placed on some day. */
export function parseMoment(kind: MomentKind, value: RoutineControl["value"]): WallTime | null {
  const format = momentFormats[kind];
  const text = String(value ?? "");
  const moment = parseWallTime(kind === "time" ? text.slice(0, format.length) : text, format);
  return moment.isValid() ? moment : null;
}

export function clampedNumber(text: string, min: number, max: number): number | null {
  const number = Number.parseFloat(text);
  return Number.isNaN(number) ? null : Math.min(Math.max(number, min), max);
}

/** Why a list may not hold that many items. */
export function selectionRefusal(count: number, { minSelections = 0, maxSelections = 1 }: RoutineControl["list"] = {}) {
  if (count < minSelections) return `At least ${countText(minSelections, "item")} must remain selected.`;
  if (count > maxSelections) return `A maximum of ${countText(maxSelections, "item")} can be selected.`;
}
