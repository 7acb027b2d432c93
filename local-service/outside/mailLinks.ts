import { type Call, Refusal, type Routes } from "../answers";
import { type World, worldState } from "../world";

/** Does what the letter offers and answers what its reader is told. */
type Follow = () => string;

const linksOf = worldState(() => new Map<string, Follow>());

/** The link in a letter to one of the dealer's customers, whose pages are not this application's. It works once. */
export function offerMailLink(call: Call, world: World, follow: Follow): string {
  const key = crypto.randomUUID();
  linksOf(world).set(key, follow);
  return new URL(`/outside/mail-links/${key}`, call.req.url).href;
}

export const staleLink = () => new Refusal(410, "This link is no longer valid.");

export default function mailLinkRoutes(routes: Routes, world: World) {
  routes.get("/mail-links/:key", (call) => {
    const key = call.req.param("key");
    const follow = linksOf(world).get(key);
    if (!follow) throw staleLink();
    linksOf(world).delete(key);
    return call.text(follow());
  });
}
