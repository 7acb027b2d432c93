/*
 * Answers requests for the controller's logs, backup, factory reset and credentials. Reads of the
 * controller's own data find it by the query, writes by the body through `toldSystem`. Log lines
 * are composed at each request and not stored; clearing a log only notes its key in `clearedLogs`,
 * after which it reads as empty.
 */
import { gzipSync } from "node:zlib";
import { parseJson } from "~/services/json";
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { type CastlineSystem, type Configuration, controlledSystem, toldSystem } from "./CastlineSystem";
import { findUnit } from "./castlineUnits.routes";

/**
 * Written in front of the JSON by the backup and required by the restore, so changing it makes
 * existing backups unusable.
 */
const BACKUP_HEAD = "# Castline controller configuration\n";

/** The controller's own functions, and the logs that it keeps. */
export default function castlineBaseRoutes(routes: Routes, world: World) {
  function logAnswer(call: Call, system: CastlineSystem, log: string | number, lines: string[]) {
    // The key is "debug", "error" or a numeric unit id; the set tells 1 from "1", so clearing and
    // reading must use the same type.
    const text = system.clearedLogs.has(log) ? "" : lines.map((line) => `${world.clock.isoNow()} ${line}\n`).join("");
    if (call.req.query("detailed") !== "1") return ok(call, { result: text, mimeType: "text/plain" });
    // Compressed bytes can't stand in a JSON string, hence base64.
    return ok(call, { result: gzipSync(text).toString("base64"), mimeType: "application/gzip" });
  }

  for (const [log, line] of Object.entries({ debug: "discovery finished", error: "time server not reached" })) {
    routes.get(`/v1/base/log/${log}`, (call) => logAnswer(call, controlledSystem(call, world), log, [`${log}: ${line}`]));

    routes.delete(`/v1/base/log/${log}`, async (call) => {
      const { system } = await toldSystem(call, world);
      // One controller has one system object, so comparing the objects compares the controllers.
      if (controlledSystem(call, world) !== system) throw new Refusal(400, "Query and body name different controllers.");
      system.clearedLogs.add(log);
      return ok(call);
    });
  }

  routes.get("/v1/castline/unit/log", (call) => {
    const { system, unit } = findUnit(call, world, call.req.query());
    return logAnswer(call, system, unit.id, [`${system.deviceOf(unit).name} started`, "link up at 1 Gbit/s"]);
  });

  routes.delete("/v1/castline/unit/log", async (call) => {
    const body = await call.req.json();
    if (call.req.query("deviceId") !== body.deviceId) throw new Refusal(400, "Query and body name different devices.");
    const { system, unit } = findUnit(call, world, body);
    system.clearedLogs.add(unit.id);
    return ok(call);
  });

  routes.get("/v1/base/config", (call) => ok(call, { result: BACKUP_HEAD + JSON.stringify(controlledSystem(call, world).config) }));

  routes.put("/v1/base/config", async (call) => {
    const { system, body } = await toldSystem(call, world);
    const text = String(body.config);
    // Text without the head gives undefined, which the check below refuses like a damaged backup.
    const config = text.startsWith(BACKUP_HEAD) ? parseJson<Configuration>(text.slice(BACKUP_HEAD.length)) : undefined;
    if (!config?.system || ![config.units, config.endpoints, config.walls].every(Array.isArray)) {
      throw new Refusal(400, "This is not a backup of a Castline controller.");
    }
    // Takes over `lastId` too. The next access runs `discover`, which fits the restored units to
    // the devices now present.
    system.config = config;
    return ok(call);
  });

  routes.post("/v1/base/config/reset", async (call) => {
    (await toldSystem(call, world)).system.resetToFactory();
    return ok(call);
  });

  routes.put("/v1/base/auth/credentials", async (call) => {
    const { system, body } = await toldSystem(call, world);
    const { username, password, passwordConfirm } = body;
    if (!username || !password || password !== passwordConfirm)
      throw new Refusal(400, "A user name and the same password twice are needed.");
    // Kept beside `config`, so a backup doesn't contain them and a restore leaves them as they
    // are.
    system.credentials = { username, password };
    return ok(call);
  });
}
