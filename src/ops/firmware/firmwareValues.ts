import dayjs, { type Dayjs } from "dayjs";
import utc from "dayjs/plugin/utc";
import type { FirmwareVersionRecord, NewOsVersion, OsVersion } from "./firmwareCatalog.slice";

dayjs.extend(utc);

export type FirmwareMode = "add" | "update" | "remove";

export const NO_DEVICE_TYPE = { brand: "", category: "", type: "" };

export const NO_VERSION = {
  id: "",
  firmwareVersion: "",
  models: [] as string[],
  url: "",
  filename: "",
  filesize: "" as number | string,
  releaseDate: null as Dayjs | null,
  releaseNotes: "",
  releaseTiers: [] as string[],
  supported: false,
};

export type FirmwareValues = typeof NO_DEVICE_TYPE & typeof NO_VERSION;

export const versionValues = (record: FirmwareVersionRecord): typeof NO_VERSION => ({
  id: record._id,
  firmwareVersion: record.firmwareVersion ?? "",
  models: record.models ?? [],
  url: record.url ?? "",
  filename: record.filename ?? "",
  filesize: record.filesize ?? "",
  releaseDate: record.releaseDate ? dayjs(record.releaseDate) : null,
  releaseNotes: record.releaseNotes ?? "",
  releaseTiers: record.releaseTiers ?? [],
  supported: Boolean(record.supported),
});

/** Something of the version has been chosen or typed. */
export const isBegun = (values: FirmwareValues) =>
  Object.entries(NO_VERSION).some(([field, empty]) => JSON.stringify(values[field as keyof FirmwareValues]) !== JSON.stringify(empty));

/** The service reads this date with a blank in it and a literal Z, so it must be in UTC. */
export function toNewVersion({ brand, id, filename, filesize, releaseDate, ...fields }: FirmwareValues): NewOsVersion {
  return { ...fields, brandName: brand, releaseDate: releaseDate?.utc().format("YYYY-MM-DD HH:mm:ss.SSS[Z]") ?? "" };
}

/** Another address is another file, whose name and size the service finds out. */
export function toUpdatedVersion({ brand, id, releaseDate, ...fields }: FirmwareValues, storedUrl = ""): OsVersion {
  const newFile = fields.url !== storedUrl && { filename: "", filesize: "" };
  return { ...fields, ...newFile, _id: id, brandName: brand, releaseDate: releaseDate?.format("YYYY-MM-DDTHH:mm:ssZ") ?? "" };
}
