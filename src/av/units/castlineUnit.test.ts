/*
 * Checks the flattening on one answer: only video_rx survives, while the empty tx, the empty ir
 * and the unlisted usb disappear.
 */
import { expect, it } from "vitest";
import { service } from "~test/service";
import { getCastlineUnit } from "./castlineUnit";

it("flattens a unit's associations, without empty lists and unknown kinds", async () => {
  service.answer("GET /v1/castline/unit", { id: 3, associations: { video: { rx: [7], tx: [] }, ir: {}, usb: { rx: [1] } } });
  expect(await getCastlineUnit("castline-1", 3)).toEqual({ id: 3, associations: { video_rx: [7] } });
});
