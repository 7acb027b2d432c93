import { type RefObject, useEffect } from "react";

/** What a field says whose text names no entry. */
export const CHOOSE_FROM_LIST = "Choose an entry from the list";

type Entry = { label: string };

const plain = (text = "") => text.trim().toLowerCase();

export const isNamed = ({ label }: Entry, text: string) => plain(label) === plain(text);

/** Where two entries share a name, only the list can tell them apart. */
export function entryNamed<Option extends Entry>(options: readonly Option[], text: string): Option | undefined {
  const named = options.filter((option) => isNamed(option, text));
  return named.length === 1 ? named[0] : undefined;
}

export const isOnlyMatch = (options: readonly Entry[], text: string) =>
  options.filter(({ label }) => plain(label).includes(plain(text))).length === 1;

/** Whether Enter has an entry to choose. The kit keeps that in the document alone. */
export const hasHighlight = (input: HTMLInputElement | null) => Boolean(input?.getAttribute("aria-activedescendant"));

/** A form would be sent without a text that names no entry, under a message of success. */
export function useBarredSubmit(input: RefObject<HTMLInputElement | null>, isBarred: boolean) {
  useEffect(() => {
    const form = isBarred && input.current?.form;
    if (!form) return;
    function refuse(event: Event) {
      event.preventDefault();
      event.stopPropagation();
      input.current?.focus();
    }
    form.addEventListener("submit", refuse);
    return () => form.removeEventListener("submit", refuse);
  }, [input, isBarred]);
}
