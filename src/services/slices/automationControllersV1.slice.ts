import { api } from "../api";
import { getList } from "../requests";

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

export const automationControllersV1Api = api.enhanceEndpoints({ addTagTypes: ["automationControllersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAutomationControllersV1: build.query<{ items: AutomationControllerListItem[] }, { locationId: string }>({
      query: getList("v1/automation/controllers"),
      providesTags: ["automationControllersV1"],
    }),
  }),
});

export const { useGetAutomationControllersV1Query } = automationControllersV1Api;
