/*
 * Reads the firmware catalog and sends additions, edits and removals to the same address. Each of
 * the three mutations invalidates the catalog's tag, so a page that shows it reads it again.
 */
import { api } from "~/services/api";
import { del, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { withLists } from "~/services/withLists";

/**
 * Just the id is certain. Code that reads the other fields must allow for their absence.
 */
export type FirmwareVersionRecord = {
  _id: string;
  firmwareVersion?: string;
  models?: string[];
  url?: string;
  releaseDate?: string;
  releaseTiers?: string[];
  supported?: boolean;
  filename?: string;
  /**
   * It is text when an edit changed the URL, as the size is then sent as "".
   */
  filesize?: number | string;
  releaseNotes?: string;
  brandName?: string;
  category?: string;
  type?: string;
};

export type FirmwareDeviceType = {
  brandName: string;
  category: string;
  type: string;
  models: string[];
  firmwares: FirmwareVersionRecord[];
};

/**
 * An edit has to give every field, so none can be dropped unnoticed. A new version has no id yet
 * and states no file name or size.
 */
export type OsVersion = Required<FirmwareVersionRecord>;
export type NewOsVersion = Omit<OsVersion, "_id" | "filename" | "filesize">;

const firmwareCatalogApi = api.enhanceEndpoints({ addTagTypes: ["opsFirmwareV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getFirmwareCatalog: build.query<{ catalog: FirmwareDeviceType[] }, void>({
      query: getListUnder("catalog")("v1/ops/firmware"),
      // Device types that arrive without models or firmwares get empty lists here, which lets the
      // form spread and map them without a check.
      transformResponse: ({ catalog }: { catalog: FirmwareDeviceType[] }) => ({
        catalog: catalog.map((type) => withLists(type, "models", "firmwares")),
      }),
      providesTags: ["opsFirmwareV1"],
      // An entry is sent back whole, so it must have been read on this visit.
      keepUnusedDataFor: 0,
    }),
    addOsVersion: build.mutation<ServiceAnswer, NewOsVersion>({ query: post("v1/ops/firmware"), invalidatesTags: ["opsFirmwareV1"] }),
    updateOsVersion: build.mutation<ServiceAnswer, OsVersion>({ query: put("v1/ops/firmware"), invalidatesTags: ["opsFirmwareV1"] }),
    removeOsVersion: build.mutation<ServiceAnswer, Pick<OsVersion, "firmwareVersion" | "models">>({
      query: del("v1/ops/firmware"),
      invalidatesTags: ["opsFirmwareV1"],
    }),
  }),
});

export const { useGetFirmwareCatalogQuery, useAddOsVersionMutation, useUpdateOsVersionMutation, useRemoveOsVersionMutation } =
  firmwareCatalogApi;
