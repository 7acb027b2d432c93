import type { ConfigurationOption } from "../setup/ConfigurationOptionCard";
import { SourceType } from "./source";

type InputGroup = {
  /** The source type. */
  id: number;
  /** The number of choices. */
  iteration: number;
  /** The start of each label; for masking, the generators' names between commas. */
  description: string;
  /** The value of the first choice. */
  index: number;
  /** The number shown on the first single choice. */
  startsAt: number;
};

/** By `sourceType`. */
export const inputGroups: InputGroup[] = [
  { id: SourceType.Mic, iteration: 8, description: "Input", index: 0, startsAt: 1 },
  { id: SourceType.Line, iteration: 4, description: "Line In", index: 8, startsAt: 1 },
  { id: SourceType.Castline, iteration: 4, description: "Castline", index: 12, startsAt: 1 },
  { id: SourceType.Masking, iteration: 4, description: "Pink, White, Brown, Sine", index: 0, startsAt: 1 },
];

export const pickListItem = (text: string, position: number): string | undefined => text.split(",")[position]?.trim();

export function buildInputOptions(isMono: boolean, group: InputGroup): (ConfigurationOption & { value: number })[] {
  const { id, iteration, description, index, startsAt } = group;
  const upTo = (count: number) => Array.from({ length: count }, (_, position) => position);
  if (id === SourceType.Masking) return upTo(iteration).map((n) => ({ config: `${pickListItem(description, n)} Noise`, value: index + n }));

  const type = id === SourceType.Mic ? "(Balanced)" : "(RCA)";
  if (isMono || id === SourceType.Castline) {
    return upTo(iteration).map((n) => ({ config: `${description} ${startsAt + n}`, type, value: index + n }));
  }
  return upTo(Math.ceil(iteration / 2)).map((n) => ({ config: `${description} ${2 * n + 1}/${2 * n + 2}`, type, value: index + 2 * n }));
}
