import { useEffect } from "react";

const APPLICATION_NAME = "Velmora";

// A tab's title may come and go while the page's own stays; the one that came last counts.
const shownTitles: { title: string }[] = [];

function writeTitle() {
  const latest = shownTitles.at(-1);
  document.title = latest ? `${latest.title} · ${APPLICATION_NAME}` : APPLICATION_NAME;
}

/** Names the browser's tab and history entry for as long as the caller is on the screen. */
export function useDocumentTitle(title: string | undefined) {
  useEffect(() => {
    if (!title) return;
    const entry = { title };
    shownTitles.push(entry);
    writeTitle();
    return () => {
      shownTitles.splice(shownTitles.indexOf(entry), 1);
      writeTitle();
    };
  }, [title]);
}
