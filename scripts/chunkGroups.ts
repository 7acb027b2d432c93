import type { Rolldown } from "vite";
import { FIRST_SCREENS } from "./firstLoad.ts";

type Graph = Pick<Rolldown.ChunkingContext, "getModuleInfo">;

const importsByScreen = new Map<string, Set<string>>();

function isImportedBy(screen: string, id: string, graph: Graph) {
  if (!importsByScreen.has(screen)) {
    const found = new Set([`${process.cwd().replaceAll("\\", "/")}/${screen}`]);
    for (const module of found) for (const imported of graph.getModuleInfo(module)?.importedIds ?? []) found.add(imported);
    importsByScreen.set(screen, found);
  }
  return importsByScreen.get(screen)?.has(id);
}

/** A group of the modules that all these screens import. */
function importedBy(screens: string[], name: string, test?: RegExp): Rolldown.CodeSplittingGroup {
  return { debugName: name, test, name: (id, graph) => (screens.every((screen) => isImportedBy(screen, id, graph)) ? name : null) };
}

const { "sign-in": signIn, shell } = FIRST_SCREENS;
const workspace = "src/locations/LocationWorkspace.tsx";
const deviceFrame = "src/device-page/DeviceRoutes.tsx";
const KIT = /\/src\/(ui|services)\//;

/**
 * Left to itself the bundler makes a file for every set of screens that share something: an icon here, a slice there.
 * These groups gather the small change, so that a screen asks for a few files instead of fifty. Earlier groups win.
 */
export const chunkGroups: Rolldown.CodeSplittingGroup[] = [
  { name: "index", tags: ["$initial"] },
  importedBy([signIn, shell], "common"),
  importedBy([shell], "shell"),
  importedBy([signIn], "fields", /@mui\//),
  importedBy([signIn], "forms", /^(?!.*\/src\/auth\/)/),
  { name: "icons", test: /@mui\/icons-material\//, minShareCount: 2 },
  { name: "slices", test: /\/src\/services\/(slices|devices|facades)\//, minShareCount: 2 },
  { name: "controls", test: /@mui\/material\//, minShareCount: 3 },
  importedBy([workspace], "page-kit", KIT),
  importedBy([deviceFrame], "device-kit", KIT),
  importedBy([workspace, deviceFrame], "site-state", /\/src\/.*\.ts$/),
];
