export type ServiceTimeZone = {
  _id?: string;
  timezoneId?: string;
  /** In the time-zone database, such as "America/Denver". */
  name: string;
  /** The text to show. A daylight-saving variant has "DST" or "Daylight Savings" in it. */
  notes: string;
  /** Minutes west of Greenwich, as the browser counts them: 300 is five hours behind UTC. */
  offset: number;
};

export type TimeZone = ServiceTimeZone & { id: string; timezoneId: string; label: string };

const twoDigits = (value: number) => String(value).padStart(2, "0");

/** 300 minutes west is "-05:00". */
export function formatUtcOffset(minutesWest: number, separator: string) {
  const minutes = Math.abs(minutesWest);
  return `${minutesWest > 0 ? "-" : "+"}${twoDigits(Math.floor(minutes / 60))}${separator}${twoDigits(minutes % 60)}`;
}

/** In the browser's own zone, on either side of the equator. */
export function isDaylightSavingTime(date: Date) {
  const offsetIn = (month: number) => new Date(date.getFullYear(), month).getTimezoneOffset();
  return date.getTimezoneOffset() < Math.max(offsetIn(0), offsetIn(6));
}

function byNotes(one: ServiceTimeZone, other: ServiceTimeZone) {
  const [first, second] = [one.notes.toUpperCase(), other.notes.toUpperCase()];
  return Number(first > second) - Number(first < second);
}

/** The service leaves out what is empty: the offset of Greenwich, too. */
export function listTimeZones(zones: Partial<ServiceTimeZone>[]): TimeZone[] {
  return zones
    .map(({ name = "", notes = name, offset = 0, ...ids }) => ({ ...ids, name, notes, offset }))
    .sort((one, other) => one.offset - other.offset || byNotes(one, other))
    .map((zone) => {
      const id = zone.timezoneId ?? zone._id ?? "";
      return { ...zone, id, timezoneId: id, label: `(GMT${formatUtcOffset(zone.offset, "-")}) ${zone.notes}` };
    });
}

/** The zone of a clock that stands at `offset` now. */
export function findZoneAt<Zone extends ServiceTimeZone>(zones: Zone[], offset: number, isDaylightSaving: boolean) {
  const candidates = zones.filter((zone) => zone.offset === offset);
  if (candidates.length < 2) return candidates.at(0);
  const [preferred, avoided] = isDaylightSaving ? ["Daylight Savings", "DST"] : ["DST", "Daylight Savings"];
  return candidates.find(({ notes }) => notes.includes(preferred) || !notes.includes(avoided));
}
