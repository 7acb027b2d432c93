/*
 * Plays the host and the browser around a page of build "old" and checks whether a missing file
 * ends in a reload, a message or nothing. `openPage` sets what the page believes it is and what
 * the host answers, and `failPreload` marks a file as failed, after which `explainMissingFile` or
 * `fetchCode` has to find the cause. The cases share the document, the session storage and a
 * `location.reload` that is only counted.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, onTestFinished, vi } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { explainMissingFile, fetchCode } from "./missingFiles";
import { companiesApi } from "./slices/companies.slice";
import { store } from "./store";

const pageOf = (build: string) => `<script type="module" src="./assets/index-${build}.js"></script>`;

/** The application of the build "old", on a host that now hands out `served`. */
function openPage(served: string, ui = <p>Outlets</p>) {
  // The search compares this script's `src` with the one in the served page. Markup inserted this
  // way doesn't run its scripts, so nothing is loaded.
  document.head.insertAdjacentHTML("beforeend", pageOf("old"));
  const script = document.head.lastElementChild;
  onTestFinished(() => script?.remove());
  service.intercept("GET /", () => new Response(served));
  return renderInApp(ui);
}

const UPDATED = /Velmora has been updated/;
const UNREACHABLE = /Unable to reach the Velmora servers/;

it("loads a newer build once, and offers it when the host goes on handing out the old page", async () => {
  openPage(pageOf("new"));
  // Not awaited, since a call that ends in a reload never settles.
  void explainMissingFile();
  await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());

  // The first call left a mark for the new entry script in the session storage, so this one tells
  // the user instead of loading again.
  await explainMissingFile();
  expect(await screen.findByText(UPDATED)).toBeVisible();
  expect(location.reload).toHaveBeenCalledOnce();
});

it.each([
  { page: "a form", ui: <form aria-label="New customer" /> },
  { page: "a typed text", ui: <input aria-label="Name" />, isUsed: true },
])("leaves it to the user to load a newer build over $page", async ({ ui, isUsed }) => {
  const { user } = openPage(pageOf("new"), ui);
  // There is no form here, so only the "input" events of the typing show that something could be
  // lost.
  if (isUsed) await user.type(screen.getByRole("textbox"), "Pier");
  await explainMissingFile();
  expect(location.reload).not.toHaveBeenCalled();

  await user.click(await screen.findByRole("button", { name: "Reload" }));
  expect(location.reload).toHaveBeenCalledOnce();
});

it.each([
  { host: "the same build", served: pageOf("old") },
  { host: "a page of somebody else", served: "<h1>Welcome to the hotel</h1>" },
])("with $host says that the connection failed, but not for a font", async ({ served }) => {
  openPage(served);
  await explainMissingFile({ isOptional: true });
  expect(screen.queryByRole("alert")).toBeNull();

  await explainMissingFile();
  expect(await screen.findByText(UNREACHABLE)).toBeVisible();
  expect(location.reload).not.toHaveBeenCalled();
});

it("lets a running write end before it loads the page anew", async () => {
  openPage(pageOf("new"));
  const release = service.hold("PUT /v1/companies");
  const steps: string[] = [];
  vi.mocked(location.reload).mockImplementation(() => void steps.push("reload"));
  store.dispatch(companiesApi.endpoints.putCompaniesV1.initiate({ companyId: "" })).then(() => steps.push("answer"));
  void explainMissingFile();
  // The search has begun while the write is still held, so a reload that didn't wait for it would
  // come first in `steps`.
  await waitFor(() => expect(service.requests("GET /")).toHaveLength(1));

  release();
  await waitFor(() => expect(steps).toEqual(["answer", "reload"]));
});

const aScript = () => new Response("", { headers: { "Content-Type": "text/javascript" } });

function failPreload() {
  const preload = Object.assign(document.createElement("link"), { rel: "modulepreload", href: "/assets/Notes.js" });
  document.head.append(preload);
  onTestFinished(() => preload.remove());
  // This event doesn't bubble, but the listener on the document hears it in the capture phase.
  preload.dispatchEvent(new Event("error"));
}

it("fetches a file whose preload has failed before the next import, until it comes", async () => {
  failPreload();
  const answers = [new Response("", { status: 404 }), new Response("Welcome to the hotel"), aScript()];
  service.intercept("GET /assets/Notes.js", () => answers.shift() as Response);
  const load = async () => service.requests("GET /assets/Notes.js").length;
  // Each load answers how many fetches came before it. The 404 and the page without a script's
  // content type leave the preload failed, the third answer mends it, and the fourth load fetches
  // nothing more: 1, 2, 3, 3.
  expect([await fetchCode(load), await fetchCode(load), await fetchCode(load), await fetchCode(load)]).toEqual([1, 2, 3, 3]);
});

it("loads the page anew for a file that can be fetched again but not imported, or offers it over a form", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // The whole address matters: a refused file is recognised by finding the `href` of its preload
  // in the failure's text.
  const missed = (name: string) => new Error(`error loading ${location.origin}/assets/${name}.js`);
  const importNotes = () => void fetchCode(() => Promise.reject(missed("Notes"))).catch(() => {});
  const { unmount } = openPage(pageOf("old"), <form aria-label="New customer" />);
  failPreload();
  const comeBack = service.intercept("GET /assets/Notes.js", () => new Response("", { status: 503 }));
  importNotes();
  expect(await screen.findByText(UNREACHABLE)).toBeVisible();

  comeBack();
  service.intercept("GET /assets/Notes.js", aScript);
  importNotes();
  expect(await screen.findByText(/can only be loaded with the whole page/)).toBeVisible();
  expect(location.reload).not.toHaveBeenCalled();

  unmount();
  // The form is gone, but no preload matches "Map", so this counts as unreachable and can be
  // awaited. The same import of "Notes" then reloads, as the form had kept its mark from being
  // set.
  await explainMissingFile({ failure: missed("Map") });
  expect(location.reload).not.toHaveBeenCalled();
  importNotes();
  await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
});
