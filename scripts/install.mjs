// Brings a machine that has only Node up to what `npm start` and `npm test` need.
import { execSync, spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";

/**
 * Holds the hash of the lock file that the packages in node_modules were installed from.
 */
const STAMP = "node_modules/.installed-lock";
const run = (command) => execSync(command, { stdio: "inherit", env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } });

/**
 * Skips the install while the stamp matches package-lock.json. `npm ci` deletes node_modules, the
 * stamp with it, and `run` throws when a command fails, so a broken install leaves no stamp and
 * the next run starts over.
 */
function installPackages() {
  const lockHash = createHash("sha256").update(readFileSync("package-lock.json")).digest("hex");
  if (existsSync(STAMP) && readFileSync(STAMP, "utf8") === lockHash) return;
  run("npm ci --no-audit --no-fund --loglevel=error");
  writeFileSync(STAMP, lockHash);
}

function installChromium() {
  // Where there is no such command, `status` is null and not 0, so the install goes on.
  if (process.env.CHROMIUM || spawnSync("chromium", ["--version"]).status === 0) return;
  if (process.getuid?.() !== 0) {
    console.error("The browser tests need Chromium on PATH: install it with `sudo apt-get install chromium` and run `npm test` again.");
    process.exit(1);
  }
  run("apt-get update -qq && apt-get install -y -qq chromium");
}

installPackages();
if (process.argv.includes("--with-browser")) installChromium();
