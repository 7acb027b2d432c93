/*
 * Reads saved device configurations, backups and templates alike, with an optional location,
 * dealer and limit. Each combination of these has its own cache entry, all under one tag.
 */
import { api } from "../api";
import { get } from "../requests";

export type BackupRecord = {
  id: string;
  /** The name of the backup or template. */
  notes: string;
  createdDate: string;
  metadata: {
    deviceConfig: {
      deviceId: string;
      /**
       * Tells a template from a plain backup; the template flag mutation rewrites it in the cached
       * lists.
       */
      isTemplate: boolean;
      model: string;
      firmware: string;
      macAddress: string;
      manufacturer: string;
      platform: string;
    };
  };
};

export const devicesConfigBackupsV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesConfigBackupsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getDevicesConfigBackupsV1: build.query<{ list: BackupRecord[] }, { locationId?: string; dealerId?: string; limit?: number }>({
      query: get("v1/devices/config/backups"),
      providesTags: ["devicesConfigBackupsV1"],
    }),
  }),
});

export const { useGetDevicesConfigBackupsV1Query } = devicesConfigBackupsV1Api;
