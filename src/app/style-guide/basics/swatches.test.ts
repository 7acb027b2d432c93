import { expect, it } from "vitest";
import { hslToHex, swatchGroups } from "./swatches";

it.each([
  ["hsl(0, 100%, 50%)", "#ff0000"],
  ["hsl(120, 100%, 25%)", "#008000"],
  ["hsl(240,100%,50.9%)", "#0000ff"],
  ["hsla(0, 0%, 0%, 0.6)", undefined],
])("writes %s as %s", (color, hex) => expect(hslToHex(color)).toBe(hex));

it("lists the known groups in their own order, without those that hold no colour", () => {
  expect(swatchGroups({ divider: "#ccc", mode: "light", error: 3, info: null, primary: { main: "#00f" } })).toEqual([
    [{ name: "primary.main", color: "#00f" }],
    [{ name: "divider", color: "#ccc" }],
  ]);
});
