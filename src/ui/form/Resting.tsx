import { type CSSObject, styled, type Theme } from "@mui/material/styles";
import {
  type ComponentProps,
  type DOMAttributes,
  type KeyboardEvent,
  type SubmitEvent,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useState,
} from "react";
import { TEXT_TAKEN } from "~/services/session/unfinishedWork";
import { haveCome, OwedValuesContext } from "./useOwedValue";

/** A control in a resting form that goes on working, since it acts at once and no save waits for it. */
export const staysAwake = { "data-awake": "control" };

/** The way out of a page or dialog, where that stands in the form. */
export const exitStaysAwake = { "data-awake": "exit" };

/** A dialog that has opened meanwhile is a question of the save's own, and waits for its answer. */
const AWAKE = "[data-awake], [aria-modal=true]";

function isHeld({ target, currentTarget }: SyntheticEvent) {
  const awake = (target as Element).closest(AWAKE);
  return !awake || awake.contains(currentTarget as Element);
}

function hold(event: SyntheticEvent) {
  if (isHeld(event)) event.stopPropagation();
}

function refuse(event: SyntheticEvent) {
  if (!isHeld(event)) return;
  event.stopPropagation();
  event.preventDefault();
}

function refuseKey(event: KeyboardEvent) {
  // A dialog can be left during its save, as a page can.
  if (event.key === "Tab" || event.key === "Escape") return;
  // The browser's own keys, such as those for Back and Reload. What they change in a field is undone by `onChangeCapture`.
  const isShortcut = event.ctrlKey || event.altKey || event.metaKey || /^F\d/.test(event.key);
  if (isShortcut) hold(event);
  else refuse(event);
}

/**
 * Disabled or inert fields would lose the focus and what is selected in them, so they are only kept from hearing of anything.
 * These handlers hear of popups too, which React counts to the form that has opened them.
 */
const deaf: DOMAttributes<Element> = {
  onKeyDownCapture: refuseKey,
  onBeforeInputCapture: refuse,
  onPasteCapture: refuse,
  onCutCapture: refuse,
  onDropCapture: refuse,
  onPointerDownCapture: hold,
  onTouchStartCapture: hold,
  onMouseDownCapture: refuse,
  onClickCapture: refuse,
  onDoubleClickCapture: refuse,
  // Some keyboards of phones can't be refused. React puts the old value back into a field whose change nobody has heard.
  onChangeCapture: hold,
};

const look = ({ palette }: Theme): CSSObject => ({
  "&[aria-busy=true], &[aria-busy=true] *": { cursor: "progress" },
  // Of its children, since some forms have no box of their own. A quick save doesn't flicker.
  "&[aria-busy=true]:not(:has([data-awake=control])) > *": { opacity: 0.6, transition: "opacity 0.2s 0.2s" },
  // In a disabled button it is as faint as the button.
  "&[aria-busy=true] .MuiButton-loadingIndicator": { color: palette.text.primary },
});

const Area = styled("div", { name: "Resting" })(({ theme }) => ({ display: "contents", ...look(theme) }));
const Form = styled("form", { name: "Resting", slot: "form" })(({ theme }) => look(theme));

const rest = (isResting: boolean) => (isResting ? { "aria-busy": true, ...deaf } : undefined);

/** Around fields with a Save that are no form. It has no box of its own, and takes no input while `isResting`. */
export function Resting({ isResting, ...props }: ComponentProps<typeof Area> & { isResting: boolean }) {
  return <Area {...props} {...rest(isResting)} />;
}

/** The browser would submit the form, with the switch, tick or choice as it was. Whoever presses Enter there means it to change. */
function flipByEnter(event: KeyboardEvent) {
  const { target, key, defaultPrevented, repeat } = event;
  const isChoice = target instanceof HTMLInputElement && ["checkbox", "radio"].includes(target.type);
  if (key !== "Enter" || !isChoice || defaultPrevented) return;
  event.preventDefault();
  if (!repeat) target.click();
}

type FormProps = Omit<ComponentProps<typeof Form>, "onSubmit"> & {
  isResting?: boolean;
  /** The form also rests until the answer has settled. False says that the save was refused. */
  onSubmit?: (event: SubmitEvent) => unknown;
};

/** The element of every form. While it rests it takes no input and no second submit. */
export function RestingForm({ isResting = false, onSubmit, ...props }: FormProps) {
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [owed] = useState(() => new Set<Promise<unknown>>());
  const [held, setHeld] = useState<SubmitEvent>();
  const [refused, setRefused] = useState<SubmitEvent>();
  const rests = isResting || isSubmitting;

  async function handOver(event: SubmitEvent) {
    const form = event.target as Element;
    try {
      if ((await onSubmit?.(event)) !== false) form.dispatchEvent(new Event(TEXT_TAKEN));
    } finally {
      setIsSubmitting(false);
    }
  }
  const handOverLatest = useEffectEvent(handOver);
  // The values that have come are drawn by now, and with them the handler that sends them.
  useEffect(() => {
    if (held) handOverLatest(held);
  }, [held]);
  // The field that says why stands far from the button, as a rule.
  useEffect(() => {
    (refused?.target as Element | undefined)?.querySelector<HTMLElement>("[aria-invalid=true]")?.focus();
  }, [refused]);

  async function submit(event: SubmitEvent) {
    event.preventDefault();
    // React carries events through portals: a dialog's form would else submit the page's form too.
    event.stopPropagation();
    if (rests) return;
    setIsSubmitting(true);
    if (owed.size === 0) return handOver(event);
    if (await haveCome(owed)) return setHeld(event);
    setIsSubmitting(false);
    setRefused(event);
  }

  return (
    <OwedValuesContext value={owed}>
      <Form noValidate onKeyDownCapture={flipByEnter} {...props} {...rest(rests)} onSubmit={submit} />
    </OwedValuesContext>
  );
}
