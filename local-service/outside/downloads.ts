import { type Call, Refusal, type Routes } from "../answers";
import { type World, worldState } from "../world";

const LIFETIME_MS = 5 * 60_000;

/** A file with a `name` is saved by the browser; one without is shown. */
type OfferedFile = { type: string; content: string; name?: string };

const downloadsOf = worldState(() => new Map<string, OfferedFile>());

/** Answers a short-lived address at which the file can be had without a token. */
export function offerDownload(call: Call, world: World, file: OfferedFile): string {
  const key = crypto.randomUUID();
  downloadsOf(world).set(key, file);
  world.clock.after(LIFETIME_MS, () => downloadsOf(world).delete(key));
  return new URL(`/outside/downloads/${key}`, call.req.url).href;
}

export default function downloadRoutes(routes: Routes, world: World) {
  routes.get("/downloads/:key", (call) => {
    const file = downloadsOf(world).get(call.req.param("key"));
    if (!file) throw new Refusal(404, "This address has expired.");
    if (file.name) call.header("Content-Disposition", `attachment; filename="${file.name}"`);
    return call.body(file.content, 200, { "Content-Type": `${file.type}; charset=utf-8` });
  });
}
