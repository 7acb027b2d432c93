import type { DeviceListItem } from "~/services/devices/DeviceListItem";

const isInWord = (sign: string | undefined) => /[\p{L}\p{N}]/u.test(sign ?? "");

/** Where the mark stands as a word of its own. */
function findWord(text: string, mark: string): number {
  let at = text.indexOf(mark);
  while (at >= 0 && (isInWord(text[at - 1]) || isInWord(text[at + mark.length]))) at = text.indexOf(mark, at + 1);
  return at;
}

/** The devices that a sentence of the service is about: it names them there, and in no field. */
export function devicesNamedIn(sentence: string, devices: DeviceListItem[]): DeviceListItem[] {
  const marksOf = ({ name, macAddress, deviceId }: DeviceListItem) => [name, macAddress, deviceId].filter(Boolean);
  const found = new Set<string>();
  let rest = sentence;
  // The longest first, and each place counts once: "Rack power 2" is not about "Rack power".
  for (const mark of devices.flatMap(marksOf).sort((a, b) => b.length - a.length)) {
    const at = findWord(rest, mark);
    if (at < 0) continue;
    found.add(mark);
    rest = `${rest.slice(0, at)}\n${rest.slice(at + mark.length)}`;
  }
  return devices.filter((device) => marksOf(device).some((mark) => found.has(mark)));
}
