import { api } from "../api";
import { get, getList } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** The first item with `hasProject` is the location's primary controller. */
export type AutomationControllerListItem = {
  deviceId: string;
  name: string;
  hasProject: boolean;
  /** What the controller itself says; the account may disagree. */
  registered: boolean;
  projectType?: string;
  roomId?: string;
  directorStatus?: string;
  /** The controller is only an audio zone of its room. */
  isZoneConfig?: boolean;
};

export const automationControllersApi = api
  .enhanceEndpoints({ addTagTypes: ["automationControllersV1", "keysteadSnapshotV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAutomationControllersV1: build.query<{ items: AutomationControllerListItem[] }, { locationId: string }>({
        query: getList("v1/automation/controllers"),
        providesTags: ["automationControllersV1"],
      }),
      /** Reading is an order: the service collects the controller's logs and mails the user a link. */
      getKeysteadSnapshotV1: build.query<ServiceAnswer, { deviceId: string; async?: boolean }>({
        query: get("v1/keystead/snapshot"),
        providesTags: ["keysteadSnapshotV1"],
      }),
    }),
  });

export const { useGetAutomationControllersV1Query, useLazyGetKeysteadSnapshotV1Query } = automationControllersApi;
