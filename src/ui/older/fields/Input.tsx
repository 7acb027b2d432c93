/*
 * Draws a text field, text area, password or search with label, adornments and error line. Typing,
 * clearing and the mask all go through `changeText`, which keeps the text and tells the caller.
 * `useInputValidation` judges the current text on each drawing, while this component decides
 * whether a failure is shown: normally not before the field was left.
 */
import Box from "@mui/material/Box";
import { useForkRef } from "@mui/material/utils";
import { type ComponentProps, memo, type ReactNode, type Ref, useEffect, useEffectEvent, useId, useRef, useState } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { type InputMask, useInputMask } from "../../fields/useInputMask";
import { FontIcon } from "../../icons/FontIcon";
import { classNames } from "../../theme/namedTokens";
import { sizes } from "../../theme/ThemeTokens";
import { autofillSheet, FieldButton, FieldFrame } from "./fieldLook";
import { LegacyFieldLabel } from "./LegacyFieldLabel";
import { ClearButton, SearchGlyph } from "./SearchGlyphs";
import { TooltipGlyph } from "./TooltipGlyph";
import { useInputValidation, type ValidationProps } from "./useInputValidation";

export type InputProps = Omit<ComponentProps<"input">, "onChange" | "value" | "defaultValue" | "ref"> &
  ValidationProps & {
    label?: string;
    tooltip?: ReactNode;
    value?: string | number | null;
    defaultValue?: string | number | null;
    /** For `type` "textarea". */
    rows?: number;
    /** The count to show, or true to count down from `maxLength`. */
    remainingChars?: number | true;
    /** Shows errors at once instead of after the field was left. */
    showValidation?: boolean;
    noErrorMessage?: boolean;
    wrapErrorText?: boolean;
    clipError?: boolean;
    hasShowPassword?: boolean;
    isLoading?: boolean;
    mask?: InputMask;
    startAdornment?: ReactNode;
    forwardedRef?: Ref<HTMLInputElement>;
  };

/** Cut at its limit, a password would be another one, and its dots don't show it: it is refused instead. */
const passwordLimit = (limit: number) => ({
  // Nine characters at a limit of eight fail here, and the text stays whole.
  method: (text: string) => text.length <= limit,
  message: `Must be at most ${limit} characters`,
});

/**
 * What remains in `elementProps` is spread last onto the element, so a caller's `onFocus` or
 * `aria-label` replaces the one set here. `onBlur` is taken out and called along with the field's
 * own work.
 */
export const Input = memo(function Input(props: InputProps) {
  // biome-ignore format: one name a line would bury the component
  const {
    id, className, type = "text", label, tooltip, value, defaultValue, remainingChars, isLoading, mask, hasShowPassword, startAdornment,
    maxLength, validators, errorMessage, errorTooltip, showError, showValidation, noErrorMessage, wrapErrorText, clipError,
    onChange, onBlur, onValidate, forwardedRef, ...elementProps
  } = props;
  const ownId = useId();
  const element = useRef<HTMLInputElement>(null);
  // The field needs the element for focus, mask and validation, and the caller may want it too.
  const ref = useForkRef(element, forwardedRef);
  const [typed, setTyped] = useFollowingState(String(defaultValue ?? ""));
  // Showing a password changes this state and not `type`, so the length rule stays in force while
  // the text is visible.
  const [shownType, setShownType] = useFollowingState(type);
  const [isValidationShown, setIsValidationShown] = useFollowingState(Boolean(showValidation));
  const [isFocused, setIsFocused] = useState(false);
  // An undefined `value` leaves the field to its own state; null is a bound, empty text, and 0
  // becomes "0".
  const text = value === undefined ? typed : String(value ?? "");
  const isLimited = type === "password" && maxLength !== undefined;
  // The limit comes after the caller's rules, so their messages take precedence.
  const rules = isLimited ? [...(validators ?? []), passwordLimit(maxLength)] : validators;
  const validation = useInputValidation(element, text, { ...props, validators: rules });

  // A bound field also records the text here, but shows it only once the caller passes it back as
  // `value`.
  function changeText(next: string) {
    setTyped(next);
    onChange?.(next);
  }

  // The clear button disappears with the text, so the focus has to move to the input.
  function clear() {
    changeText("");
    element.current?.focus();
  }

  useInputMask(element, mask, changeText);

  // Runs at mount as well, so a caller hears the first text without any typing. The effect event
  // reads the latest text and handler without making them occasions of their own.
  const announceText = useEffectEvent(() => onChange?.(text));
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers count on hearing the text on these occasions
  useEffect(() => void announceText(), [defaultValue, props.disabled, showError]);

  // A field never left may still be wrong at submit; its error appears when its loading state
  // changes while the form is loading.
  const revealDuringSubmit = useEffectEvent(() => validation.isFormLoading && setIsValidationShown(true));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the field's own loading state is the occasion
  useEffect(() => void revealDuringSubmit(), [isLoading]);

  const isSearch = type === "search";
  const isPasswordHidden = shownType === "password";
  // `showError` wins over everything, even in a search, whose own failures are never shown. Any
  // other type must be both invalid and due for showing.
  const hasError = Boolean(showError) || (!isSearch && !validation.isValid && isValidationShown);
  // `noErrorMessage` drops the line alone; the red glyph and the invalid mark remain.
  const hasErrorLine = hasError && !noErrorMessage;
  const errorId = `${ownId}-error`;
  // A text area takes every attribute and event that is used here.
  const Element = (type === "textarea" ? "textarea" : "input") as "input";

  return (
    <Box className={classNames("Input", className)} hidden={type === "hidden"} sx={{ minWidth: 0 }}>
      <style href="Input-autofill" precedence="default">
        {autofillSheet}
      </style>
      <LegacyFieldLabel
        htmlFor={id ?? ownId}
        label={label}
        tooltip={tooltip}
        isLoading={isLoading}
        remainingChars={remainingChars === true ? maxLength && maxLength - text.length : remainingChars}
      />
      <FieldFrame data-invalid={hasError} data-disabled={props.disabled} aria-busy={isLoading}>
        {isSearch && <SearchGlyph isActive={isFocused} />}
        {startAdornment}
        <Element
          ref={ref}
          id={id ?? ownId}
          className="Input__inputElement"
          type={type === "textarea" ? undefined : shownType}
          value={text}
          maxLength={isLimited ? undefined : maxLength}
          aria-label={label ? undefined : props.placeholder}
          aria-invalid={hasError}
          aria-describedby={hasErrorLine ? errorId : undefined}
          onChange={({ target }) => changeText(target.value)}
          // Between nothing and half a number, such as "e", the browser tells of no change.
          onInput={type === "number" ? validation.recheck : undefined}
          onFocus={() => setIsFocused(true)}
          onBlur={(event) => {
            onBlur?.(event);
            setIsFocused(false);
            // Stays on after the first blur, so later typing shows and clears the error at once.
            setIsValidationShown(true);
            validation.report(text);
          }}
          {...elementProps}
        />
        {hasError && (
          <TooltipGlyph variant="popup-alert" color="danger" size="large" background="danger" content={validation.errorTooltip} />
        )}
        {hasShowPassword && (
          <FieldButton
            aria-label={isPasswordHidden ? "Show password" : "Hide password"}
            onClick={() => setShownType(isPasswordHidden ? "text" : "password")}
          >
            <FontIcon variant={isPasswordHidden ? "view-hide" : "view-show"} size="large" color="gray" />
          </FieldButton>
        )}
        {isSearch && text && <ClearButton id={id && `${id}_closeButton`} onClick={clear} />}
      </FieldFrame>
      {/* The line's room is kept free: a layout that jumps on blur would pull a button away from under the pointer. */}
      <Box sx={{ minHeight: isSearch || noErrorMessage ? 0 : wrapErrorText ? "2.5rem" : sizes.xlarge }}>
        {hasErrorLine && (
          <Box id={errorId} role="alert" className="Input__errorText" sx={[errorLineLook, Boolean(clipError) && clipped]}>
            {validation.errorText || `${label || "This"} is a required field.`}
          </Box>
        )}
      </Box>
    </Box>
  );
});

/**
 * Constants may stand below the component, because its function first runs when it is drawn, after
 * the module has loaded.
 */
const errorLineLook = { py: sizes.xxsmall, color: "ink.error", fontSize: sizes.small, fontWeight: 400, lineHeight: sizes.normal };
const clipped = { overflow: "hidden", whiteSpace: "nowrap", textOverflow: "ellipsis" };
