import { App } from "~/app/App";
import { type RenderOptions, renderInApp } from "./render";

/** Opens the whole application at an address, signed in as the sample dealer unless told otherwise. */
export function openApp(path: string, options: Omit<RenderOptions, "path"> = {}) {
  return renderInApp(<App />, { ...options, path });
}
