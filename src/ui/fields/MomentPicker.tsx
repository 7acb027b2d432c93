import { DatePicker } from "@mui/x-date-pickers/DatePicker";
import { DateTimePicker } from "@mui/x-date-pickers/DateTimePicker";
import { TimePicker } from "@mui/x-date-pickers/TimePicker";
import { type FocusEvent, type ReactNode, useRef, useState } from "react";
import type { WallTime } from "~/services/time-zones/siteClock";
import { WallTimeProvider } from "./WallTimeProvider";

const PICKERS = { date: DatePicker, time: TimePicker, datetime: DateTimePicker };

type Props = {
  kind: keyof typeof PICKERS;
  label: string;
  value: WallTime | null;
  /** What the clock shows that is being set. Without it the user's own day is marked as today. */
  now?: WallTime;
  /** Each step of a pick, and each key that leaves a whole value. An emptied or half-typed field reports nothing. */
  onChange?(moment: WallTime): void;
  /** The end of a pick: the calendar or clock was confirmed, or the field was left after typing. */
  onAccept?(moment: WallTime): void;
  format?: string;
  disabled?: boolean;
  readOnly?: boolean;
  helperText?: ReactNode;
};

/** A date, time or date-and-time picker outside a form. */
export function MomentPicker({ kind, value, now, onChange, onAccept, helperText, ...props }: Props) {
  // While the user is at it the picker shows their draft, so that a poll or a late answer doesn't type over them.
  const [draft, setDraft] = useState<{ moment: WallTime | null }>();
  const isOpen = useRef(false);
  const Picker = PICKERS[kind] as typeof DateTimePicker;

  function finish(moment: WallTime | null | undefined) {
    setDraft(undefined);
    if (moment?.isValid()) onAccept?.(moment);
  }

  function leaveField({ currentTarget, relatedTarget }: FocusEvent) {
    if (!isOpen.current && !currentTarget.contains(relatedTarget)) finish(draft?.moment);
  }

  return (
    <WallTimeProvider now={now}>
      <Picker
        {...props}
        timezone="UTC"
        value={draft ? draft.moment : value}
        onChange={(moment, { validationError }) => {
          setDraft({ moment });
          if (moment?.isValid() && !validationError) onChange?.(moment);
        }}
        onAccept={(moment, { source }) => source === "view" && finish(moment)}
        onOpen={() => {
          isOpen.current = true;
        }}
        onClose={() => {
          isOpen.current = false;
          setDraft(undefined);
        }}
        slotProps={{ textField: { size: "small", fullWidth: true, helperText, onBlur: leaveField } }}
      />
    </WallTimeProvider>
  );
}
