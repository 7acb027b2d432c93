import { type CSSObject, styled, type Theme } from "@mui/material/styles";
import { type ComponentProps, type SubmitEvent, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { finishText } from "~/services/session/unfinishedWork";
import { OwedValuesContext } from "./useOwedValue";

const look = ({ palette }: Theme): CSSObject => ({
  // Of its children, since some forms have no box of their own. A quick save doesn't flicker.
  "&[inert] > *": { opacity: 0.6, transition: "opacity 0.2s 0.2s" },
  // In a disabled button it is as faint as the button.
  "&[inert] .MuiButton-loadingIndicator": { color: palette.text.primary },
});

const Area = styled("div", { name: "Resting" })(({ theme }) => ({ display: "contents", ...look(theme) }));
const Form = styled("form", { name: "Resting", slot: "form" })(({ theme }) => ({ outline: "none", ...look(theme) }));

const focusAgain = (last: HTMLElement) => last.focus({ preventScroll: true });

/** Leads to the field that was refused. Where Save has nothing left to do, the form takes the focus. */
function focusForm(last: HTMLElement) {
  const form = last.closest("form");
  const refused = form?.querySelector<HTMLElement>("[aria-invalid=true]");
  if (refused) return refused.focus();
  focusAgain(last);
  if (!form || document.activeElement === last) return;
  form.tabIndex = -1;
  focusAgain(form);
}

/**
 * The browser takes the focus from what becomes inert or disabled. Afterwards it is given back, unless the user has gone on elsewhere.
 * With a count of what is running, to the control that was used last.
 */
export function useFocusAfterwards(resting: boolean | number, giveBack = focusAgain) {
  const lastFocus = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (!resting) {
      const last = lastFocus.current;
      lastFocus.current = null;
      // Meanwhile the page or the dialog around it has the focus.
      if (last && document.activeElement?.contains(last)) giveBack(last);
      return;
    }
    if (document.activeElement !== document.body) lastFocus.current = document.activeElement as HTMLElement;
    // What is typed after a click on another field must not land in this one.
    const forget = () => {
      lastFocus.current = null;
    };
    document.addEventListener("mousedown", forget);
    return () => document.removeEventListener("mousedown", forget);
  }, [resting, giveBack]);
}

/** Around fields with a Save that are no form. It has no box of its own, and is inert while `isResting`. */
export function Resting({ isResting, ...props }: ComponentProps<typeof Area> & { isResting: boolean }) {
  useFocusAfterwards(isResting, focusForm);
  return <Area {...props} inert={isResting} />;
}

type FormProps = Omit<ComponentProps<typeof Form>, "onSubmit"> & {
  isResting?: boolean;
  /** The form also rests until the answer has settled. True says that the text has been taken: for a form that stays on the screen. */
  onSubmit?: (event: SubmitEvent) => unknown;
};

/** The element of every form. While it saves it is inert; the way out, such as a page's title with its Back, stands outside. */
export function RestingForm({ isResting = false, onSubmit, ...props }: FormProps) {
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [owed] = useState(() => new Set<Promise<unknown>>());
  const [held, setHeld] = useState<SubmitEvent>();
  const rests = isResting || isSubmitting;
  useFocusAfterwards(rests, focusForm);

  async function handOver(event: SubmitEvent) {
    const form = event.target as Element;
    try {
      const answer = onSubmit?.(event);
      // What only goes on to the next question has a field to focus.
      setIsSubmitting(answer instanceof Promise);
      if ((await answer) === true) finishText(form);
    } finally {
      setIsSubmitting(false);
    }
  }
  const handOverLatest = useEffectEvent(handOver);
  // The values that have come are drawn by now, and with them the handler that sends them.
  useEffect(() => {
    if (held) handOverLatest(held);
  }, [held]);

  async function submit(event: SubmitEvent) {
    event.preventDefault();
    // React carries events through portals: a dialog's form would else submit the page's form too.
    event.stopPropagation();
    if (rests) return;
    if (owed.size === 0) return handOver(event);
    setIsSubmitting(true);
    try {
      await Promise.all(owed);
      setHeld(event);
    } catch {
      flushSync(() => setIsSubmitting(false));
      // The field that says why stands far from the button, as a rule.
      (event.target as Element).querySelector<HTMLElement>("[aria-invalid=true]")?.focus();
    }
  }

  return (
    <OwedValuesContext value={owed}>
      <Form noValidate {...props} inert={rests} onSubmit={submit} />
    </OwedValuesContext>
  );
}
