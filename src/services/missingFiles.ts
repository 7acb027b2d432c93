import { api } from "./api";
import { reloadPage } from "./page";
import { store } from "./store";

/** A new page is needed when another build has taken the place of this page's, and when the browser refuses a file that is there. */
export type MissingFileCause = "updated" | "refused" | "unreachable";

let tellCause: (cause: MissingFileCause) => void = () => {};

/** Hears why a file is missing, unless the page is already loading anew. */
export function onMissingFileCause(listener: typeof tellCause) {
  tellCause = listener;
  return () => {
    tellCause = () => {};
  };
}

// Beside the fields of a form: what is chosen, drawn or put in order raises no "input" event.
const INPUT_BY_POINTER = "canvas, [role=combobox], [aria-roledescription=sortable]";
let usedFields: Element[] = [];

function noteUse({ type, target }: Event) {
  const field = target instanceof Element && (type === "input" ? target : target.closest(INPUT_BY_POINTER));
  if (field) usedFields = [...usedFields.filter((other) => other.isConnected && other !== field), field];
}

for (const type of ["input", "pointerdown"]) document.addEventListener(type, noteUse, true);

const mayHoldInput = () => Boolean(document.querySelector("form")) || usedFields.some((field) => field.isConnected);

/** Every build gives its entry script another name, whatever has changed. */
const entryOf = (page: Document) => page.querySelector("script[type=module][src]")?.getAttribute("src");

async function findNewerBuild() {
  const response = await fetch(location.pathname, { cache: "no-store", signal: AbortSignal.timeout(10_000) });
  const entry = response.ok && entryOf(new DOMParser().parseFromString(await response.text(), "text/html"));
  return entry && entry !== entryOf(document) ? entry : undefined;
}

/** The preloads that have failed, by whether their file has been fetched since. */
const failedPreloads = (isThere: boolean) => [...document.querySelectorAll<HTMLLinkElement>(`link[data-is-there=${isThere}]`)];

function noteFailure({ target }: Event) {
  if (target instanceof HTMLLinkElement && target.rel === "modulepreload") target.dataset.isThere = "false";
}

document.addEventListener("error", noteFailure, true);

async function canFetch(file: string, cache?: RequestCache) {
  const response = await fetch(file, { cache, signal: AbortSignal.timeout(10_000) }).catch(() => undefined);
  // A network that asks for a sign-in first answers everything with its own page.
  return Boolean(response?.ok && response.headers.get("Content-Type")?.includes("javascript"));
}

/** WebKit answers each later `import()` of a file from its failed preload, until it has been fetched in another way. */
async function fetchAgain(preload: HTMLLinkElement) {
  if (await canFetch(preload.href)) preload.dataset.isThere = "true";
}

/** Firefox remembers a failed `import()` for the life of the page, whatever has been fetched since. */
async function findRefusedFile(failure: unknown) {
  const file = failedPreloads(true).find(({ href }) => String(failure).includes(href))?.href;
  if (file && failedPreloads(false).length === 0 && (await canFetch(file, "no-store"))) return file;
}

async function findCause(failure: unknown): Promise<MissingFileCause | "reloading"> {
  const build = await findNewerBuild().catch(() => undefined);
  const reason = build ?? (await findRefusedFile(failure));
  if (!reason) return "unreachable";

  await Promise.all(store.dispatch(api.util.getRunningMutationsThunk()));
  // A host that still hands out the old page would have it loaded again and again.
  const mark = `reloadedFor ${reason}`;
  if (mayHoldInput() || sessionStorage.getItem(mark)) return build ? "updated" : "refused";
  sessionStorage.setItem(mark, "true");
  reloadPage();
  return "reloading";
}

let search: ReturnType<typeof findCause> | undefined;

/**
 * For whoever misses a file of the application: finds out why, and loads the page anew if that helps and nothing can be lost.
 * Else the user is told, and the caller goes on. What the page can do without is `isOptional`: nobody hears of a lost connection.
 */
export async function explainMissingFile({ isOptional = false, failure }: { isOptional?: boolean; failure?: unknown } = {}) {
  search ??= findCause(failure).finally(() => {
    search = undefined;
  });
  const cause = await search;
  if (cause === "reloading") return new Promise<never>(() => {});
  if (cause !== "unreachable" || !isOptional) tellCause(cause);
}

/** `load`, which may try again after a failure. That is held back until its cause is known. */
export async function fetchCode<Module>(load: () => Promise<Module>): Promise<Module> {
  const missing = failedPreloads(false);
  if (missing.length > 0) await Promise.all(missing.map(fetchAgain));
  try {
    return await load();
  } catch (failure) {
    console.error(failure);
    await explainMissingFile({ failure });
    throw failure;
  }
}
