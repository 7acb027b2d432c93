import { type CSSObject, styled, type Theme } from "@mui/material/styles";
import { type ComponentProps, type SubmitEvent, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { TEXT_TAKEN } from "~/services/session/unfinishedWork";
import { OwedValuesContext } from "./useOwedValue";

const look = ({ palette }: Theme): CSSObject => ({
  // Of its children, since some forms have no box of their own. A quick save doesn't flicker.
  "&[inert] > *": { opacity: 0.6, transition: "opacity 0.2s 0.2s" },
  // In a disabled button it is as faint as the button.
  "&[inert] .MuiButton-loadingIndicator": { color: palette.text.primary },
});

const Area = styled("div", { name: "Resting" })(({ theme }) => ({ display: "contents", ...look(theme) }));
const Form = styled("form", { name: "Resting", slot: "form" })(({ theme }) => look(theme));

/** The browser takes the focus from what becomes inert. Afterwards it goes back, or to the field that was refused, unless the user has gone on elsewhere. */
function useFocusAfterwards(isResting: boolean) {
  const lastFocus = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (!isResting) {
      const last = lastFocus.current;
      // Meanwhile the page or the dialog around it has the focus.
      if (!last || !document.activeElement?.contains(last)) return;
      const refused = last.closest("form")?.querySelector<HTMLElement>("[aria-invalid=true]");
      if (refused) refused.focus();
      else last.focus({ preventScroll: true });
      return;
    }
    lastFocus.current = document.activeElement as HTMLElement;
    // What is typed after a click on another field must not land in this one.
    const forget = () => {
      lastFocus.current = null;
    };
    document.addEventListener("mousedown", forget);
    return () => document.removeEventListener("mousedown", forget);
  }, [isResting]);
}

/** Around fields with a Save that are no form. It has no box of its own, and is inert while `isResting`. */
export function Resting({ isResting, ...props }: ComponentProps<typeof Area> & { isResting: boolean }) {
  useFocusAfterwards(isResting);
  return <Area {...props} inert={isResting} />;
}

type FormProps = Omit<ComponentProps<typeof Form>, "onSubmit"> & {
  isResting?: boolean;
  /** The form also rests until the answer has settled. False says that the save was refused. */
  onSubmit?: (event: SubmitEvent) => unknown;
};

/** The element of every form. While it saves it is inert; the way out, such as a page's title with its Back, stands outside. */
export function RestingForm({ isResting = false, onSubmit, ...props }: FormProps) {
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [owed] = useState(() => new Set<Promise<unknown>>());
  const [held, setHeld] = useState<SubmitEvent>();
  const rests = isResting || isSubmitting;
  useFocusAfterwards(rests);

  async function handOver(event: SubmitEvent) {
    const form = event.target as Element;
    try {
      const answer = onSubmit?.(event);
      // What only goes on to the next question has a field to focus.
      setIsSubmitting(answer instanceof Promise);
      if ((await answer) !== false) form.dispatchEvent(new Event(TEXT_TAKEN));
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
