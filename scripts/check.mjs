// The quick check between two edits: types, lint, and the tests and screens of the areas that differ from `main`.
//   npm run check [-- <area> …]
import { execFileSync, spawnSync } from "node:child_process";

/** Areas whose screens the sweep finds under another name. */
const TOURS = {
  "device-page": "locations",
  "live-video": "cameras",
  "schema-ui": "automation",
  "user-settings": "areas",
  account: "areas",
  customers: "areas",
  devices: "areas",
  users: "auth",
};
/**
 * A match runs the component tests of all areas. `local-service/world.ts` matches, but
 * `local-service/wifi/wifiSites.ts` belongs to the area `wifi`.
 */
const SHARED = /^(src\/(app|services|ui)\/|test\/|local-service\/([^/]+\.ts|outside|seed)|package|tsconfig|vitest)/;

const git = (...args) => execFileSync("git", args, { encoding: "utf8" }).split("\n").filter(Boolean);

function changedFiles() {
  const [main = "main"] = git("branch", "--remotes", "--format=%(refname:short)", "--list", "*/main");
  const [base] = git("merge-base", "HEAD", main);
  // The diff runs from the merge base to the working tree, so it has commits and uncommitted edits
  // but not what `main` gained since. Untracked files have to be listed separately.
  return [...git("diff", "--name-only", base), ...git("ls-files", "--others", "--exclude-standard")];
}

function run(command, args = [], env = {}) {
  const { status } = spawnSync(command, args, { stdio: "inherit", env: { ...process.env, ...env } });
  if (status !== 0) process.exit(1);
}

const named = process.argv.slice(2);
/**
 * Named areas replace the git lookup. Naming `ui` gives `src/ui/`, which is shared: all component
 * tests run, but no screens.
 */
const files = named.length > 0 ? named.map((area) => `src/${area}/`) : changedFiles();
const isShared = files.some((file) => SHARED.test(file));
/**
 * Files outside both trees, such as those in `scripts/`, yield no area; alone they get only types
 * and lint.
 */
const areas = new Set(files.flatMap((file) => (SHARED.test(file) ? [] : (file.match(/^(?:src|local-service)\/([^/]+)\//)?.[1] ?? []))));
const folders = [...areas].flatMap((area) => [`src/${area}/`, `local-service/${area}/`]);

run("npm", ["run", "types"]);
run("npm", ["run", "lint"]);
// Without folders as filters, the whole component suite runs.
if (isShared || areas.size > 0) run("npm", ["run", "test:components", "--", ...(isShared ? [] : folders)]);
if (areas.size > 0) {
  run("npm", ["run", "build:local"]);
  run("npx", ["vitest", "run", "--project", "screens", "sweep.e2e"], {
    SWEEP: [...new Set([...areas].map((area) => TOURS[area] ?? area))].join(" "),
  });
}
