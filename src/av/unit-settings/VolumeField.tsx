/*
 * Edits a volume through a select whose own menu never opens: opening it shows a popover with a
 * slider instead. The form's value feeds the face of the select, while a separate state follows
 * the thumb during a drag.
 */
import Popover from "@mui/material/Popover";
import { useRef, useState } from "react";
import { TextField } from "~/ui/form/TextField";
import { useFormField } from "~/ui/form/useFormField";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import type { Supported } from "../endpoints/castlineEndpoint";
import { getFieldOptions } from "../endpoints/fieldOptions";

const LABEL = "Output Volume";

const percent = (volume: number) => `${volume}%`;

/** A drop-down that holds a slider. The form gets the value when the slider is released. */
export function VolumeField({ name, supported }: { name: string; supported?: Supported }) {
  const [field] = useFormField({ name }, null as number | null);
  const face = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  // Set only while dragging. Moving from 40 to 55 shows 55 on the slider, while the face keeps
  // "40%" until release.
  const [dragged, setDragged] = useState<number>();
  const range = getFieldOptions("range", supported);
  const volume = field.value;

  // Clearing the dragged value hands the slider back to the form; otherwise it would hide later
  // changes such as a reset.
  function release(released: number) {
    field.setValue(released);
    setDragged(undefined);
  }

  // The single option exists so that the select can show the current value. Only null counts as no
  // volume, so 0 appears as "0%".
  return (
    <div>
      <TextField
        ref={face}
        select
        native={false}
        label={LABEL}
        value={volume ?? ""}
        options={volume === null ? [] : [{ value: volume, label: percent(volume) }]}
        disabled={!range}
        slotProps={{ select: { open: false, onOpen: () => setIsOpen(true), SelectDisplayProps: { "aria-haspopup": "dialog" } } }}
      />
      <Popover
        open={isOpen}
        anchorEl={() => face.current}
        anchorOrigin={{ vertical: "bottom", horizontal: "left" }}
        slotProps={{ paper: { role: "dialog", "aria-label": LABEL, sx: { width: face.current?.offsetWidth, px: 4, pt: 5, pb: 1 } } }}
        onClose={() => setIsOpen(false)}
      >
        <BaseSlider
          aria-label={LABEL}
          slotProps={{ input: { autoFocus: true } }}
          min={range?.min}
          max={range?.max}
          value={dragged ?? volume ?? range?.min ?? 0}
          valueLabelDisplay="on"
          valueLabelFormat={percent}
          onChange={(_event, value) => setDragged(value)}
          onChangeCommitted={(_event, value) => release(value)}
        />
      </Popover>
    </div>
  );
}
