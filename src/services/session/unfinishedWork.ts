/** The browser keeps the locks of all tabs, and drops those of a tab that is closed. */
const LOCK = "velmora-unfinished-";
const TYPED_HERE = `${LOCK}${Math.random()}`;

/** Work that a change of the session's company would cut short, in any tab. It lasts until the returned function is called. */
export function holdUnfinishedWork(name = `${LOCK}background`): () => void {
  let finish = () => {};
  const finished = new Promise<void>((resolve) => {
    finish = resolve;
  });
  void navigator.locks?.request(name, { mode: "shared" }, () => finished);
  return finish;
}

const TEXT_TAKEN = "texttaken";

/** To be called once a form's text has been taken, where the form stays. A refused save leaves it as unfinished as it was. */
export const finishText = (form?: Element | null) => form?.dispatchEvent(new Event(TEXT_TAKEN));

/** Counts what is typed into a form as unfinished until it is taken or leaves the screen. Answers how to stop watching. */
export function watchTypedText() {
  const held = new Map<Element, () => void>();

  function release(form: Element) {
    held.get(form)?.();
    held.delete(form);
    if (held.size === 0) removals.disconnect();
  }
  const removals = new MutationObserver(() => {
    for (const form of held.keys()) if (!form.isConnected) release(form);
  });

  function onInput({ target }: Event) {
    const form = (target as Element).closest("form");
    if (!form || held.has(form)) return;
    held.set(form, holdUnfinishedWork(TYPED_HERE));
    removals.observe(document.body, { childList: true, subtree: true });
  }
  const onTaken = ({ target }: Event) => release(target as Element);

  document.addEventListener("input", onInput, true);
  document.addEventListener(TEXT_TAKEN, onTaken, true);
  return () => {
    document.removeEventListener("input", onInput, true);
    document.removeEventListener(TEXT_TAKEN, onTaken, true);
    for (const form of held.keys()) release(form);
  };
}

/** Whether something is under way, or typed in another tab. A browser without locks can't tell. */
export async function hasUnfinishedWork(): Promise<boolean> {
  const locks = await navigator.locks?.query();
  return Boolean(locks?.held?.some(({ name }) => name?.startsWith(LOCK) && name !== TYPED_HERE));
}
