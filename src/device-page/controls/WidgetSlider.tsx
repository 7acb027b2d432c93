/*
 * Puts a number box beside a slider in one of three variants: colour temperature, bound to a form,
 * or standalone. The standalone one keeps the box's text as its state and derives the slider's
 * number from it; typed numbers wait for a quiet second, while releases go out at once unless they
 * come from arrow keys or are told to wait. The form variant holds no value itself: slider and box
 * meet in the form's field. A logarithmic scale touches slider positions alone, so text and
 * reports hold real values.
 */
import Box from "@mui/material/Box";
import TextField from "@mui/material/TextField";
import { type KeyboardEvent, useId } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { filterNumericKey } from "~/services/format/filterNumericKey";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { FormTextField } from "~/ui/form/FormTextField";
import { ColorTemperatureSlider, type ColorTemperatureSliderProps } from "./ColorTemperatureSlider";
import { numberBoxStyle, QUIET_MS, type SliderOptions, SliderRow } from "./SliderRow";
import { acceptTypedNumber, admitsDecimals, endMarks, logarithmicScale, numberInRange, sliderRange } from "./sliderRange";

type StandaloneOptions = {
  /** A release, too, waits for a quiet second, as typing always does. */
  hasDebounce?: boolean;
  /**
   * Like its neighbours here, it has no effect on a colour temperature or in a form.
   */
  logarithmic?: boolean;
  /** Hears the values that a drag passes through, before `onChange` gets the last. */
  onSlide?: (value: number) => void;
};

export type WidgetSliderProps = ColorTemperatureSliderProps &
  StandaloneOptions & {
    /**
     * Takes precedence over `isFormComponent`.
     */
    temperatureDisplay?: boolean;
    /** Binds slider and number to the surrounding form's field `name`; `onChange` then hears every change. */
    isFormComponent?: boolean;
    /** In a form: an emptied number box bars the save. */
    required?: boolean;
  };

/**
 * Options that the chosen variant doesn't take are left out here, because the rest travels on to
 * the slider element. The variants are separate components so that the form's hooks run only
 * inside a form.
 */
export function WidgetSlider({
  temperatureDisplay,
  renderTemperature,
  isFormComponent,
  hasDebounce,
  logarithmic,
  onSlide,
  required,
  ...options
}: WidgetSliderProps) {
  if (temperatureDisplay) return <ColorTemperatureSlider {...options} renderTemperature={renderTemperature} />;
  if (isFormComponent) return <FormSlider {...options} required={required} />;
  return <StandaloneSlider {...options} hasDebounce={hasDebounce} logarithmic={logarithmic} onSlide={onSlide} />;
}

function StandaloneSlider({
  value,
  onChange,
  onSlide,
  hasDebounce,
  logarithmic,
  loading,
  disabled,
  ...options
}: SliderOptions & StandaloneOptions) {
  const labelId = useId();
  const [text, setText] = useFollowingState(String(value ?? ""));
  const report = useWaitingReport((next: number) => {
    // Shows the number as it is sent: 150 typed into a range up to 100 becomes 100.
    setText(String(next));
    onChange?.(next);
  }, QUIET_MS);

  const { step, min, max } = options;
  const range = sliderRange(options);
  const current = numberInRange(text, range);
  const isDisabled = disabled || loading;

  // Refused text leaves the state alone, so the box keeps what it had. Accepted text is stored
  // unclamped, since a 1 on the way to 15 may lie below the range; the clamped number is what
  // waits to be reported.
  function type(typed: string) {
    const accepted = acceptTypedNumber(typed, range, step);
    if (accepted === undefined) return;
    setText(accepted);
    // A lone minus or an emptied box holds no digit and would count as the lower end, so nothing
    // may be sent while the user is still typing.
    if (/\d/.test(accepted)) report.later(numberInRange(accepted, range));
    else report.cancel();
  }

  function filterKey(event: KeyboardEvent) {
    const allowsMinus = range.lower < 0;
    // A number field hides its selection, so the filter would refuse the minus of "-20" typed over a selected "-5".
    if (!(allowsMinus && event.key === "-")) filterNumericKey(event, allowsMinus, admitsDecimals(range, step));
  }

  const scale = logarithmic ? logarithmicScale(range, step) : undefined;
  // Without a scale, the slider's positions are the values themselves.
  const valueAt = scale?.toValue ?? ((position: number) => position);
  const marks = options.marks ?? endMarks(range);
  // Spread last over the slider's props, to replace the real range, step and marks by positions
  // from 0 to 1. From 1 to 10000, a mark at 1000 moves to 0.75, and `scale` turns positions back
  // into values for the thumb's label.
  const scaled = scale && {
    min: 0,
    max: 1,
    step: 0.001,
    shiftStep: 0.1,
    value: scale.toPosition(current),
    scale: scale.toValue,
    marks: typeof marks === "object" && marks.map((mark) => ({ ...mark, value: scale.toPosition(mark.value) })),
  };

  return (
    <SliderRow
      {...options}
      labelId={labelId}
      value={isDisabled && value == null ? undefined : current}
      disabled={isDisabled}
      onSlide={(position) => {
        // The drag outdates a typed number that still waits; left alone, it could be sent after
        // the newer value.
        report.cancel();
        setText(String(valueAt(position)));
        onSlide?.(valueAt(position));
      }}
      onRelease={(position, isByKey) => (hasDebounce || isByKey ? report.later : report.now)(valueAt(position))}
      {...scaled}
    >
      <Box id="input-box" sx={numberBoxStyle}>
        <TextField
          type="number"
          value={text}
          disabled={isDisabled}
          onChange={(event) => type(event.target.value)}
          onKeyDown={filterKey}
          // Firefox takes a second decimal point, and gives no text for what it can't read. That is no emptied field.
          onBlur={({ target }) => {
            if (target.validity.badInput) setText(String(value ?? ""));
            else if (!text || text !== String(value)) report.now(current);
          }}
          slotProps={{ htmlInput: { "aria-labelledby": labelId, step, min, max } }}
        />
      </Box>
    </SliderRow>
  );
}

function FormSlider({ name = "", onChange, loading, disabled, required, ...options }: SliderOptions & { required?: boolean }) {
  const labelId = useId();
  const { setValue } = useFormContext();
  // Follows the box and the slider alike. The form keeps a typed 30 in a range up to 10 as it is,
  // for validation to refuse, while the slider stands at 10; an unset or emptied field puts it at
  // the lower end.
  const formValue: unknown = useWatch({ name });
  const range = sliderRange(options);
  const { lower, upper } = range;
  const isDisabled = disabled || loading;

  // Runs for each value that a drag passes through, as no release handler is given. Validating
  // here also clears the error that an earlier typed number left.
  function drag(next: number) {
    setValue(name, next, { shouldDirty: true, shouldTouch: true, shouldValidate: true });
    onChange?.(next);
  }

  return (
    <SliderRow
      data-testid="slider-element"
      {...options}
      labelId={labelId}
      value={numberInRange(String(formValue), range)}
      disabled={isDisabled}
      onSlide={drag}
    >
      <Box id="input-box" sx={numberBoxStyle}>
        <FormTextField
          name={name}
          type="number"
          disabled={isDisabled}
          validation={{
            valueAsNumber: true,
            required: required && "This field is required",
            min: { value: lower, message: `Value should be at least ${lower}` },
            max: { value: upper, message: `Value should be at most ${upper}` },
          }}
          onValueChange={(typed) => typeof typed === "number" && onChange?.(typed)}
          slotProps={{ htmlInput: { "aria-labelledby": labelId, step: options.step, min: lower, max: upper } }}
        />
      </Box>
    </SliderRow>
  );
}
