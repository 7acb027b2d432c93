import type { Rolldown } from "vite";
import { FIRST_SCREENS } from "./firstLoad.ts";

type Graph = Pick<Rolldown.ChunkingContext, "getModuleInfo">;

const CUSTOMER_LIST = ["src/customers/CustomersRouter.tsx", "src/customers/list/CustomerListPage.tsx"];
const WORKSPACE = "src/locations/LocationWorkspace.tsx";
const DEVICE_FRAME = "src/device-page/DeviceRoutes.tsx";
const HANDS = "src/app/hands/guardHands.ts";
const WIDGETS_AHEAD = "src/device-page/openWidgetsAhead.ts";
const WIDGETS = "src/device-page/tree/widgetModuleRegistry.ts";

/** From so many on, what other screens import is worth a file that they all load. */
const MANY_SCREENS = 12;

/** The theme's index names them, and so they would seem to be the shell's, which has no text field. */
const isTextField = (id: string) => /@mui\/material\/(InputBase|TextareaAutosize)\//.test(id);

const fileAt = (path: string) => `${process.cwd().replaceAll("\\", "/")}/${path}`;
const libraryOf = (id: string) => id.match(/.*\/node_modules\/((?:@[^/]+\/)?[^/]+)/)?.[1];
/** The live player counts as the cameras'. */
const areaOf = (id: string) => id.match(/\/src\/([\w-]+)\//)?.[1].replace("live-video", "cameras") ?? "";
/** What the screens of any area may draw. */
const COMMON_GROUND = ["", "ui", "services", "device-page"];

/** These modules with all that they import, however indirectly. */
function withImports(modules: Iterable<string>, graph: Graph) {
  const found = new Set(modules);
  for (const module of found) for (const imported of graph.getModuleInfo(module)?.importedIds ?? []) found.add(imported);
  return found;
}

function lazyModules(graph: Graph) {
  const lazy = new Set<string>();
  const known = new Set([fileAt("src/main.tsx")]);
  for (const module of known) {
    const { importedIds = [], dynamicallyImportedIds = [] } = graph.getModuleInfo(module) ?? {};
    for (const id of dynamicallyImportedIds) lazy.add(id);
    for (const id of [...importedIds, ...dynamicallyImportedIds]) known.add(id);
  }
  return lazy;
}

/** What the widgets of each area import, those with a table apart. */
function surveyWidgets(files: string[], usual: Set<string>, graph: Graph) {
  const usualLibraries = new Set([...usual].map(libraryOf));
  const plain = new Map<string, Set<string>>();
  const withTable = new Map<string, Set<string>>();
  for (const file of files) {
    const imports = withImports([file], graph);
    const libraries = new Set([...imports].map(libraryOf).filter((library) => !usualLibraries.has(library)));
    const widgets = libraries.delete("react-data-grid") ? withTable : plain;
    const area = areaOf(file);
    const isForeign = (id: string) => id.endsWith(".tsx") && !usual.has(id) && ![area, ...COMMON_GROUND].includes(areaOf(id));
    // One that brings a further library, or draws another area's parts, keeps a file of its own: the others would load them too.
    if (libraries.size > 0 || [...imports].some(isForeign)) continue;
    widgets.set(area, new Set([...(widgets.get(area) ?? []), ...imports]));
  }
  return { plain, withTable };
}

/** Who imports what. */
function surveyScreens(graph: Graph) {
  const importsOf = (...paths: string[]) => withImports(paths.map(fileAt), graph);
  const signIn = importsOf(FIRST_SCREENS["sign-in"]);
  const shell = importsOf(FIRST_SCREENS.shell);
  const hands = importsOf(HANDS);
  const widgetsAhead = importsOf(WIDGETS_AHEAD);
  const list = importsOf(...CUSTOMER_LIST);
  const workspace = importsOf(WORKSPACE);
  const deviceFrame = importsOf(DEVICE_FRAME);

  const widgetFiles = graph.getModuleInfo(fileAt(WIDGETS))?.dynamicallyImportedIds ?? [];
  const widgets = surveyWidgets(widgetFiles, new Set([...importsOf("src/main.tsx"), ...shell, ...workspace, ...deviceFrame]), graph);

  const families = new Set(widgetFiles.map(areaOf));
  const otherScreens = new Map<string, number>();
  for (const screen of lazyModules(graph)) {
    if (families.has(areaOf(screen)) || [...CUSTOMER_LIST, WORKSPACE].map(fileAt).includes(screen)) continue;
    for (const id of withImports([screen], graph)) otherScreens.set(id, (otherScreens.get(id) ?? 0) + 1);
  }
  return { signIn, shell, hands, widgetsAhead, list, workspace, deviceFrame, widgets, otherScreens };
}

type Survey = ReturnType<typeof surveyScreens>;
let survey: Survey | undefined;

function group(name: string, isMember: (screens: Survey, id: string) => boolean | undefined): Rolldown.CodeSplittingGroup {
  return {
    debugName: name,
    name(id, graph) {
      survey ??= surveyScreens(graph);
      return isMember(survey, id) ? name.replace("{area}", areaOf(id)) : null;
    },
  };
}

/** Whether widgets outside its own area import a module. */
const isWidgetKit = (widgets: Map<string, Set<string>>, id: string) =>
  [...widgets].some(([area, imports]) => area !== areaOf(id) && imports.has(id));

const isOnDevicePages = ({ workspace, deviceFrame, widgets }: Survey, id: string) =>
  workspace.has(id) || deviceFrame.has(id) || isWidgetKit(widgets.plain, id);

/**
 * Left to itself the bundler makes a file for every set of screens that share something: an icon here, a slice there.
 * These groups gather the small change, so that a screen asks for a few files instead of ninety.
 * Earlier groups win, and take along what their modules import.
 */
export const chunkGroups: Rolldown.CodeSplittingGroup[] = [
  { name: "index", tags: ["$initial"] },
  group("common", ({ signIn, shell }, id) => signIn.has(id) && shell.has(id) && !isTextField(id)),
  group("shell", ({ shell }, id) => shell.has(id) && !isTextField(id)),
  group("hands", ({ hands }, id) => hands.has(id)),
  group("widgets-ahead", ({ widgetsAhead }, id) => widgetsAhead.has(id)),
  group("fields", ({ signIn }, id) => signIn.has(id) && id.includes("/@mui/")),
  group("forms", ({ signIn }, id) => signIn.has(id) && areaOf(id) !== "auth"),
  group("page-kit", (screens, id) => screens.list.has(id) && isOnDevicePages(screens, id)),
  group("kit", (screens, id) => isOnDevicePages(screens, id) && (screens.otherScreens.get(id) ?? 0) >= MANY_SCREENS),
  group("site-kit", (screens, id) => isOnDevicePages(screens, id) && screens.otherScreens.has(id)),
  group("device-frame", ({ deviceFrame }, id) => deviceFrame.has(id)),
  group("workspace", ({ workspace }, id) => workspace.has(id)),
  group("widget-kit", ({ widgets }, id) => isWidgetKit(widgets.plain, id)),
  group("{area}-widgets", ({ widgets }, id) => widgets.plain.get(areaOf(id))?.has(id)),
  // Links and icons of cells, which other screens draw without a table.
  group("cells", ({ list, widgets }, id) => !list.has(id) && !id.includes("/ui/grid/") && isWidgetKit(widgets.withTable, id)),
  group("table", ({ widgets }, id) => isWidgetKit(widgets.withTable, id)),
  group("{area}-tables", ({ widgets }, id) => widgets.withTable.get(areaOf(id))?.has(id)),
];
