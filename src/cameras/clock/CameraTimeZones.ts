/**
 * Holds the time zones that a camera's clock can be set to, each as a POSIX rule with a label for
 * people and its standard offset. The compact rows are turned into entries once, when the module
 * loads, and the rule doubles as the entry's id. `zonesWith` prepares such a list for a select
 * field, adding the rule that a device already stores if the list lacks it.
 */
export type TimeZoneEntry = {
  /** The POSIX rule that is written to the device. */
  name: string;
  /**
   * The label that is shown for choosing a zone. Its sign is the usual one, with minus for west.
   */
  notes: string;
  /** Standard time, in minutes west of Greenwich. */
  offset: number;
  /**
   * The same text as `name`. Abbreviations alone would not do as an id, since EET-2EEST begins
   * several rules that differ only in their dates.
   */
  timezoneId: string;
};

/**
 * POSIX counts hours west of Greenwich as positive, the reverse of the labels: GMT+12 is labelled
 * GMT-12-00 and has the offset 720. EST5EDT gives 5 × 60 = 300, and NPT-5:45 gives -(5 × 60 + 45)
 * = -345. The parts after the commas say when summer time begins and ends: M3.2.0 is the second
 * Sunday of March, and a time may follow after a slash. The offset leaves summer time out, so a
 * change to a rule's base hours has to be made in all three columns.
 */
const ROWS: [name: string, notes: string, offset: number][] = [
  ["GMT+12", "(GMT-12-00) West of the International Dateline", 720],
  ["GMT+11", "(GMT-11-00) UTC", 660],
  ["HST10", "(GMT-10-00) Hawaii", 600],
  ["HAST10HADT,M3.2.0,M11.1.0", "(GMT-10-00) Aleutian Islands", 600],
  ["AKST9AKDT,M3.2.0,M11.1.0", "(GMT-09-00) Alaska", 540],
  ["PST8PDT,M3.2.0,M11.1.0", "(GMT-08-00) Las Vegas, San Francisco, Vancouver", 480],
  ["MST7MDT,M3.2.0,M11.1.0", "(GMT-07-00) Calgary, Denver, Salt Lake City", 420],
  ["MST7", "(GMT-07-00) Arizona", 420],
  ["CST6CDT,M3.2.0,M11.1.0", "(GMT-06-00) Chicago, Dallas, New Orleans", 360],
  ["CST6", "(GMT-06-00) Mexico, Saskatchewan (No DST)", 360],
  ["CST5CDT,M3.2.0/0,M11.1.0/1", "(GMT-05-00) Cuba", 300],
  ["EST5EDT,M3.2.0,M11.1.0", "(GMT-05-00) New York, Toronto, Washington", 300],
  ["CST4CDT,M3.2.0,M11.1.0", "(GMT-04-00) Atlantic Time", 240],
  ["VET4", "(GMT-04-00) Venezuela", 240],
  ["AMT4", "(GMT-04-00) Cuiaba", 240],
  ["AST4", "(GMT-04-00) Georgetown, La Paz, Manaus, San Juan", 240],
  ["CLT4CLST,M9.1.6/24,M4.1.6/24", "(GMT-04-00) Santiago", 240],
  ["NST3:30NDT,M3.2.0,M11.1.0", "(GMT-03-30) Newfoundland", 210],
  ["BRT3", "(GMT-03-00) Brasilia, Sao Paulo", 180],
  ["ART3", "(GMT-03-00) Buenos Aires, Cayenne, Fortaleza", 180],
  ["PYT3", "(GMT-03-00) Asuncion", 180],
  ["UYT3", "(GMT-03-00) Montevideo", 180],
  ["WGT2WGST,M3.5.6/23,M10.5.0/0", "(GMT-02-00) Greenland", 120],
  ["FNT2", "(GMT-02-00) Noronha Islands, Mid-Atlantic", 120],
  ["AZOT1AZOST,M3.5.0/0,M10.5.0/1", "(GMT-01-00) Azores", 60],
  ["CVT1", "(GMT-01-00) Cape Verde Islands", 60],
  ["GMT0BST,M3.5.0/1,M10.5.0", "(GMT-00-00) Dublin, Lisbon, London", 0],
  ["GMT0", "(GMT-00-00) Monrovia, Reykjavik", 0],
  ["CET-1CEST,M3.5.0,M10.5.0/3", "(GMT+01-00) Amsterdam, Berlin, Rome, Stockholm, Warsaw", -60],
  ["EET-2EEST,M3.5.0/3,M10.5.0/4", "(GMT+02-00) Athens, Kyiv, Helsinki, Riga", -120],
  ["CAT-2", "(GMT+02-00) Windhoek", -120],
  ["EET-2EEST,M4.5.5/0,M10.5.4/24", "(GMT+02-00) Egypt", -120],
  ["IST-2IDT,M3.5.5/2,M10.5.0/2", "(GMT+02-00) Israel", -120],
  ["SAST-2", "(GMT+02-00) Johannesburg", -120],
  ["EET-2EEST,M3.5.0/0,M10.5.0/0", "(GMT+02-00) Lebanon", -120],
  ["AST-3", "(GMT+03-00) Istanbul, Amman, Baghdad, Minsk, Kuwait, Riyadh, Nairobi, Syria", -180],
  ["MSK-3", "(GMT+03-00) Moscow, St. Petersburg, Volgograd", -180],
  ["IRST-3:30", "(GMT+03-30) Iran", -210],
  ["AZT-4", "(GMT+04-00) Baku", -240],
  ["GST-4", "(GMT+04-00) Abu Dhabi, Muscat, Yerevan, Tbilisi, Port Louis", -240],
  ["AFT-4:30", "(GMT+04-30) Kabul", -270],
  ["PKT-5", "(GMT+05-00) Islamabad, Karachi, Tashkent, Astana, Yekaterinburg", -300],
  ["IST-5:30", "(GMT+05-30) Bombay, Calcutta, New Delhi", -330],
  ["NPT-5:45", "(GMT+05-45) Kathmandu", -345],
  ["ALMT-6", "(GMT+06-00) Dhaka", -360],
  ["MMT-6:30", "(GMT+06-30) Yangon", -390],
  ["WIT-7", "(GMT+07-00) Bangkok, Hanoi, Jakarta, Novosibirsk", -420],
  ["CST-8", "(GMT+08-00) Beijing, Hong Kong, Shanghai, Taipei, Ulaanbaatar, Irkutsk", -480],
  ["WST-8", "(GMT+08-00) Perth", -480],
  ["JST-9", "(GMT+09-00) Osaka, Sapporo, Tokyo, Seoul, Yakutsk", -540],
  ["CST-9:30", "(GMT+09-30) Darwin", -570],
  ["CST-9:30CST,M10.1.0,M4.1.0/3", "(GMT+09-30) Adelaide", -570],
  ["YAKT-10", "(GMT+10-00) Brisbane", -600],
  ["EST-10EST,M10.1.0,M4.1.0/3", "(GMT+10-00) Canberra, Hobart, Melbourne, Sydney", -600],
  ["SBT-11", "(GMT+11-00) Solomon Islands, Magadan", -660],
  ["NFT-11NFDT,M10.1.0,M4.1.0/3", "(GMT+11-00) Norfolk", -660],
  ["NZST-12NZDT,M9.5.0,M4.1.0/3", "(GMT+12-00) Auckland, Wellington", -720],
  ["FJT-12", "(GMT+12-00) Fiji", -720],
  ["PETT-12", "(GMT+12-00) Kamchatka", -720],
  ["MHT-12", "(GMT+12-00) Marshall Islands", -720],
  ["CHAST-12:45CHADT,M9.5.0/2:45,M4.1.0/3:45", "(GMT+12-45) Chatham", -765],
  ["TOT-13", "(GMT+13-00) Tongatapu, Nuku'alofa", -780],
  ["SST-13", "(GMT+13-00) Samoa", -780],
];

/** The rules that cameras and recorders know, from west to east. */
export const CameraTimeZones: readonly TimeZoneEntry[] = ROWS.map(([name, notes, offset]) => ({ name, notes, offset, timezoneId: name }));

/** With the rule that the camera stores, which may be an outdated one: saving unchanged must leave it as it is. */
export function zonesWith<Zone extends { name: string; notes: string }>(stored: string, zones: readonly Zone[]) {
  // Nothing is added for an empty rule or one that the list has, and the caller gets the very same
  // array back. The whole text is compared, so a rule with the same zone but other summer time
  // dates counts as unknown.
  if (!stored || zones.some(({ name }) => name === stored)) return zones;
  // The stored rule comes first in a new array, which leaves the shared table as it was. This
  // entry has only a name and notes, so callers can't count on an offset in each one.
  return [{ name: stored, notes: `Stored in the camera: ${stored}` }, ...zones];
}
