/*
 * Serves a map style and the vector tiles it refers to, both made up on request. The style route
 * picks the colours and points the map at the tile route. That route seeds `town` with the tile's
 * position, and `layer` encodes the resulting shapes as bytes. The layer names written into a tile
 * must match the "source-layer" names in the style, or nothing is drawn for them.
 */
import type { Routes } from "../answers";

const COLORS = {
  LIGHT: { land: "#f1efe9", parks: "#cde6c7", water: "#b3d7ee", buildings: "#dedad2", streets: "#ffffff", kerbs: "#d3cfc6" },
  DARK: { land: "#1d2c36", parks: "#1f4038", water: "#10202e", buildings: "#2a3c48", streets: "#4b616f", kerbs: "#16232b" },
};

const TILE_UNITS = 4096;
const BLOCK_UNITS = 1024;
const BLOCK_STARTS = [0, 1, 2, 3].map((n) => n * BLOCK_UNITS);

type Shape = [x: number, y: number][];

/**
 * The corners run in order around the shape. `town` relies on this when it slices a street's two
 * ends out of a flat rectangle.
 */
const rectangle = (x: number, y: number, width: number, height: number): Shape => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/** An invented town that covers the earth: a grid of streets around houses, parks and ponds. The same tile is always the same. */
function town(seed: number) {
  let state = seed;
  const chance = () => {
    // `Math.imul` keeps the low 32 bits, which a plain product would lose beyond 2^53. Seed 0
    // gives 12,345 / 2^32, almost 0, so that tile begins with a park and a pond.
    state = (Math.imul(state, 1_103_515_245) + 12_345) >>> 0;
    return state / 2 ** 32;
  };
  const areas: Record<"parks" | "water" | "buildings", Shape[]> = { parks: [], water: [], buildings: [] };
  for (const [x, y] of BLOCK_STARTS.flatMap((x) => BLOCK_STARTS.map((y) => [x, y]))) {
    const use = chance();
    if (use < 0.2) areas.parks.push(rectangle(x, y, BLOCK_UNITS, BLOCK_UNITS));
    // A pond lies inside a park, since a `use` below 0.08 is also below 0.2.
    if (use < 0.08) areas.water.push(rectangle(x + 250, y + 300, 520, 380));
    // A block that is a park gets no plots. Elsewhere the plots stand three by three, 280 apart;
    // the last begins at 670 and is at most 240 wide, so it ends at 910, inside the block's 1024.
    for (let plot = 0; use >= 0.2 && plot < 9; plot++) {
      const [width, height] = [chance(), chance()].map((share) => 140 + Math.round(share * 100));
      if (chance() < 0.8) areas.buildings.push(rectangle(x + 110 + (plot % 3) * 280, y + 110 + Math.floor(plot / 3) * 280, width, height));
    }
  }
  // A rectangle without width or height collapses to a line, of which two corners are kept. The
  // far edge gets a street as well, where the next tile has its own at 0.
  const streets = [...BLOCK_STARTS, TILE_UNITS].flatMap((at) => [
    rectangle(at, 0, 0, TILE_UNITS).slice(1, 3),
    rectangle(0, at, TILE_UNITS, 0).slice(0, 2),
  ]);
  return { areas, streets };
}

// A vector tile is a protocol buffer; these few lines write as much of it as the town needs.
const varint = (value: number): number[] => (value < 128 ? [value] : [(value & 127) | 128, ...varint(value >>> 7)]);
/**
 * The key is written as a single byte, so a tag must stay below 16.
 */
const numberField = (tag: number, value: number) => [tag << 3, ...varint(value)];
const bytesField = (tag: number, bytes: number[]) => [(tag << 3) | 2, ...varint(bytes.length), ...bytes];
/**
 * Folds the sign into the lowest bit, so that small negative numbers stay short: 3 becomes 6 and
 * -3 becomes 5.
 */
const zigzag = (value: number) => (value << 1) ^ (value >> 31);
const Command = { moveTo: 1, lineTo: 2, closePath: 7 };
const command = (id: number, count = 1) => (count << 3) | id;

function layer(name: string, shapes: Shape[], kind: "line" | "area") {
  const features = shapes.flatMap((shape) => {
    // Each point is written as its distance from the one before, the first as its distance from 0.
    // A corner at 1024 followed by one at 2048 gives 1024, zigzagged to 2048.
    const [start, ...steps] = shape.map((point, n) => point.map((value, axis) => zigzag(value - (shape[n - 1]?.[axis] ?? 0))));
    const path = [command(Command.moveTo), ...start, command(Command.lineTo, steps.length), ...steps.flat()];
    if (kind === "area") path.push(command(Command.closePath));
    return bytesField(2, [...numberField(3, kind === "area" ? 3 : 2), ...bytesField(4, path.flatMap(varint))]);
  });
  const version = numberField(15, 2);
  return bytesField(3, [...version, ...bytesField(1, [...new TextEncoder().encode(name)]), ...features, ...numberField(5, TILE_UNITS)]);
}

export default function map(routes: Routes) {
  routes.get("/map/styles/:styleId", (call) => {
    const colors = COLORS[call.req.query("colorScheme") === "DARK" ? "DARK" : "LIGHT"];
    const from = (name: string) => ({ source: "town", "source-layer": name });
    const fill = (id: keyof typeof colors) => ({ id, type: "fill", ...from(id), paint: { "fill-color": colors[id] } });
    // Kerbs and streets draw the same lines. The kerbs come first and are wider, 14 against 11, so
    // 1.5 shows on either side at zoom 17.
    const line = (id: keyof typeof colors, width: number) => ({
      id,
      type: "line",
      ...from("streets"),
      paint: { "line-color": colors[id], "line-width": ["interpolate", ["linear"], ["zoom"], 10, width / 8, 17, width] },
    });
    const tiles = [`${new URL(call.req.url).origin}/outside/map/tiles/{z}/{x}/{y}`];
    return call.json({
      version: 8,
      sources: { town: { type: "vector", tiles, maxzoom: 17, attribution: "Local sample map" } },
      layers: [
        { id: "land", type: "background", paint: { "background-color": colors.land } },
        fill("parks"),
        fill("water"),
        { ...fill("buildings"), minzoom: 15 },
        line("kerbs", 14),
        line("streets", 11),
      ],
    });
  });

  routes.get("/map/tiles/:z/:x/:y", (call) => {
    // The zoom is not part of the seed, so tiles with the same x and y look alike at each zoom.
    const { areas, streets } = town(Number(call.req.param("x")) * 7919 + Number(call.req.param("y")));
    const layers = [...Object.entries(areas).map(([name, shapes]) => layer(name, shapes, "area")), layer("streets", streets, "line")];
    return call.body(new Uint8Array(layers.flat()), 200, { "Content-Type": "application/x-protobuf" });
  });
}
