import { screen, within } from "@testing-library/react";
import { vi } from "vitest";
import { castlineSystemOf } from "~service/av/CastlineSystem";
import { service } from "./service";
import { openWorkspace } from "./workspace";

export const SPORTS_BAR = "/customers/stadium/sports-bar";
export const CONTROLLER = "sports-bar-controller";

/** A page of the sample site with an AV-over-IP system: `openSportsBar("settings/castline")`. */
export const openSportsBar = (page: string) => openWorkspace(`${SPORTS_BAR}/${page}`);

/** What its controller has stored. */
export const barSystem = () => castlineSystemOf(service.world, CONTROLLER);

/** The stored output or input of that name. */
export function storedGroup(name: string) {
  const group = barSystem().config.endpoints.find(({ settings }) => settings.name === name);
  if (!group) throw new Error(`The sports bar has no input or output named ${name}`);
  return group;
}

export const storedDisplay = (name: string) => barSystem().endpoint("video_rx", storedGroup(name).associations.video_rx);

/** All that was sent to the controller except reads, as "PUT group_rx". */
export const castlineWrites = () =>
  service
    .requests()
    .filter(({ method, path }) => method !== "GET" && path.startsWith("/v1/castline/"))
    .map(({ method, path }) => `${method} ${path.replace("/v1/castline/", "")}`);

/** The first row or panel of that name. */
export const findGroup = async (name: string) => within((await screen.findAllByLabelText(name, { selector: "[role=group]" }))[0]);

/** The files that the browser is given from here on. */
export function watchDownloads() {
  const files: { name: string; content: Blob }[] = [];
  const address = vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
  vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(function (this: HTMLAnchorElement) {
    files.push({ name: this.download, content: address.mock.lastCall?.[0] as Blob });
  });
  return files;
}
