/*
 * Adds, changes and removes video walls, and keeps the receivers in step with them. Membership is
 * held twice, in the wall's `group_rx` and in each receiver's `vidwall`, and `seatReceivers`
 * brings the two into line. Additions and changes pass through `changeWall`, which checks a merged
 * copy before it writes to the wall or its receivers.
 */
import { Refusal } from "../answers";
import type { CastlineSystem, Wall } from "./CastlineSystem";
import { checkSource, mergedSettings } from "./endpointRules";

type WallChange = { settings?: Partial<Wall["settings"]>; associations?: Partial<Wall["associations"]> };

function checkWall(system: CastlineSystem, { settings: { name, width, height }, associations: { group_rx, paired_tx } }: Wall) {
  if (!name) throw new Refusal(400, "A video wall needs a name.");
  if (![width, height].every((side) => Number.isInteger(side) && side >= 1 && side <= 8)) {
    throw new Refusal(400, "A video wall has 1 to 8 rows and columns.");
  }
  if (group_rx.length !== width * height) throw new Refusal(400, "A video wall needs one cell for each position.");
  // A 0 or null marks an empty position, which counts towards the size but may repeat. In a 2 x 2
  // wall `[5, 0, 7, 0]` is accepted and `[5, 5, 0, 0]` is refused.
  const receivers = group_rx.filter((cell) => cell !== 0 && cell !== null);
  if (new Set(receivers).size < receivers.length) throw new Refusal(400, "A receiver can stand at one position only.");
  if (receivers.some((id) => !system.endpoint("group_rx", id).associations.video_rx)) {
    throw new Refusal(400, "A video wall is made of video receivers.");
  }
  checkSource(system, paired_tx, true);
}

/** Tells the receivers whether they belong to the wall, and gives those that join it, or all, its source. */
function seatReceivers(system: CastlineSystem, wall: Wall, isSourceNew: boolean) {
  const { group_rx, paired_tx } = wall.associations;
  for (const { id, associations } of system.all("group_rx")) {
    const isMember = group_rx.includes(id);
    const wasMember = associations.vidwall === wall.id;
    // A member that stays is left alone, and so keeps a source of its own, unless the change names
    // a source for the wall.
    if (isMember === wasMember && !(isMember && isSourceNew)) continue;
    associations.vidwall = isMember ? wall.id : 0;
    // Joining a wall without a source keeps the receiver's own; a 0 given explicitly in the change
    // clears it.
    if (isMember && (paired_tx || isSourceNew)) associations.paired_tx = paired_tx;
    system.endpoint("video_rx", associations.video_rx).settings.vidwall.enabled = isMember;
  }
  // A receiver taken from another wall leaves a 0 behind, so that wall keeps one cell for each
  // position: `[5, 6, 7, 8]` becomes `[5, 0, 7, 8]` when 6 moves.
  for (const { associations } of system.config.walls.filter((other) => other !== wall)) {
    associations.group_rx = associations.group_rx.map((id) => (id && group_rx.includes(id) ? 0 : id));
  }
}

export function changeWall(system: CastlineSystem, wall: Wall, { settings, associations }: WallChange) {
  const changed = { ...wall, settings: mergedSettings(wall.settings, settings), associations: { ...wall.associations, ...associations } };
  checkWall(system, changed);
  // The wall is changed in place because `seatReceivers` and `removeWall` tell walls apart by
  // identity.
  seatReceivers(system, Object.assign(wall, changed), associations?.paired_tx !== undefined);
}

export function addWall(system: CastlineSystem, fields: WallChange) {
  const wall: Wall = {
    id: system.newId(),
    settings: { name: "", index: system.nextIndex("rx"), width: 2, height: 2 },
    associations: { group_rx: [], paired_tx: 0 },
  };
  // The wall joins the list only after this succeeds, so a refused one is never listed.
  changeWall(system, wall, fields);
  system.config.walls.push(wall);
  return wall;
}

export function removeWall(system: CastlineSystem, wall: Wall) {
  // With the cells emptied first, every receiver of the wall counts as leaving, and its `vidwall`
  // is reset and disabled.
  wall.associations.group_rx = [];
  seatReceivers(system, wall, false);
  system.config.walls = system.config.walls.filter((other) => other !== wall);
}
