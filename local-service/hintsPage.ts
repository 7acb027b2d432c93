import { html } from "hono/html";

export const HINTS_PATH = "/outside/hints";

/** Lines by the folder that gives them. In a line, "<page>#/map" stands for that address of the application. */
export type Hints = Map<string, string[]>;

const ADDRESS = /<page>(#[^\s;,]+)/;

function withLinks(line: string) {
  // Splitting at a group leaves the addresses at the odd places. One that holds a <placeholder> leads nowhere.
  return line.split(ADDRESS).map((piece, place) => (place % 2 && !piece.includes("<") ? html`<a href="/${piece}">${piece}</a>` : piece));
}

export const hintsPage = (hints: Hints) =>
  html`<!doctype html>
    <html lang="en">
      <meta name="viewport" content="width=device-width" />
      <meta name="color-scheme" content="light dark" />
      <title>What to try in the sample world</title>
      <style>
        body { max-width: 60rem; margin: 2rem auto; padding: 0 1rem; font: 16px/1.5 system-ui }
        p { margin: 0.4rem 0; white-space: pre-wrap; overflow-wrap: anywhere }
      </style>
      <h1>What to try in the sample world</h1>
      ${[...hints].map(([folder, lines]) => html`<h2>${folder}</h2>${lines.map((line) => html`<p>${withLinks(line)}</p>`)}`)}
    </html>`;
