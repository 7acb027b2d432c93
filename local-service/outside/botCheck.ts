import { Refusal, type Routes } from "../answers";
import { type World, worldState } from "../world";
import { type FlagTable, flagsOf } from "./flags";

const unusedTokensOf = worldState(() => new Set<string>());

/** While `flag` is on, uses up the token in the request's body, and refuses a request without a fresh one. */
export function demandBotCheck(world: World, flag: keyof FlagTable, body: { "cf-turnstile-response"?: string }) {
  if (flagsOf(world)[flag] && !unusedTokensOf(world).delete(body["cf-turnstile-response"] ?? "")) {
    throw new Refusal(400, "The security verification failed. Please try again.");
  }
}

export default function botCheckRoutes(routes: Routes, world: World) {
  routes.post("/bot-check/tokens", (call) => {
    const token = crypto.randomUUID();
    unusedTokensOf(world).add(token);
    return call.json({ token });
  });
}
