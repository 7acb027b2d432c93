import { useEffect } from "react";

const APPLICATION_NAME = "Velmora";

type ShownNames = { name: string }[];

// An inner page's name may come and go while the outer one's stays; of each kind, the one that came last counts.
const titles: ShownNames = [];
const sections: ShownNames = [];

function writeTitle() {
  const names = [sections.at(-1)?.name, titles.at(-1)?.name, APPLICATION_NAME];
  document.title = [...new Set(names)].filter(Boolean).join(" · ");
}

function show(shown: ShownNames, name: string | undefined) {
  if (!name) return;
  const entry = { name };
  shown.push(entry);
  writeTitle();
  return () => {
    shown.splice(shown.indexOf(entry), 1);
    writeTitle();
  };
}

/** Names the browser's tab and history entry for as long as the caller is on the screen. */
export function useDocumentTitle(title: string | undefined) {
  useEffect(() => show(titles, title), [title]);
}

/** Puts the open part of a page before its title, so that the history tells "Notes · Pier 7" from "Devices · Pier 7". */
export function useDocumentSection(section: string | undefined) {
  useEffect(() => show(sections, section), [section]);
}
