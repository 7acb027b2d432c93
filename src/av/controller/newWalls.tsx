import Typography from "@mui/material/Typography";
import { restOfWait } from "~/services/storage/restOfWait";
import { localJson, useLocalStorage } from "~/services/storage/useStorage";
import type { CastlineVideoWall } from "./castlineRecords";
import { NoVideoWalls } from "./placeholders";
import { useCastlineSystem } from "./useCastlineSystem";

// A controller lists a new wall only after up to a minute. Whoever saw none meanwhile would create it a second time.
const LISTED_WITHIN_MS = 60_000;

type NewWall = { name: string; createdAt: number };
const storageKey = (controllerId: string) => `newVideoWalls-${controllerId}`;
const isFresh = ({ createdAt }: NewWall) => restOfWait(createdAt, LISTED_WITHIN_MS) > 0;

function changeNewWalls(controllerId: string, change: (walls: NewWall[]) => NewWall[]) {
  const key = storageKey(controllerId);
  const walls = change((localJson.read<NewWall[]>(key) ?? []).filter(isFresh));
  localJson.write(key, walls.length ? walls : undefined);
}

export const rememberNewWall = (controllerId: string, name: string) =>
  changeNewWalls(controllerId, (earlier) => [...earlier, { name, createdAt: Date.now() }]);

/** For a wall that is changed or deleted, and so has been listed. Its name would else seem to be yet to come. */
export const forgetNewWall = (controllerId: string, name?: string) =>
  changeNewWalls(controllerId, (walls) => walls.filter((wall) => wall.name !== name));

/** Stands at the end of a list of walls: those to come, or how to create one. */
export function WallsToCome({ listed }: { listed: CastlineVideoWall[] }) {
  const [newWalls] = useLocalStorage<NewWall[]>(storageKey(useCastlineSystem()?.castlineDeviceId ?? ""), []);
  const awaited = newWalls.filter((wall) => isFresh(wall) && !listed.some(({ settings }) => settings.name === wall.name));
  if (awaited.length === 0) return listed.length === 0 && <NoVideoWalls />;
  return awaited.map(({ name, createdAt }) => (
    <Typography key={createdAt} color="textSecondary" sx={{ p: 2 }}>
      {name} (still being added)
    </Typography>
  ));
}
