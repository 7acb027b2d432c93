import { api } from "~/services/api";
import { get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { controllerTags } from "../controller/managedController.slice";
import { siteWifiTags } from "../site/siteWifi.slice";

export type MeshRadio = "2.4GHz" | "5GHz/6GHz";

export type ControllerSetupRequest = {
  deviceId: string;
  settings: Record<"country" | "deviceName" | "encryption" | "passphrase" | "password" | "ssid" | "username", string> & { mesh?: boolean };
};

type OfController = { deviceId: string };

const allWifiTags = [...siteWifiTags, ...controllerTags];

/** What holds for a whole `ORB` group. A write that reboots the group makes nothing stale: the end of the wait for it does. */
export const groupSettingsApi = api.enhanceEndpoints({ addTagTypes: allWifiTags }).injectEndpoints({
  endpoints: (build) => ({
    setupOrbController: build.mutation<ServiceAnswer, ControllerSetupRequest>({ query: post("v1/orb/setup") }),
    getOrbCountries: build.query<{ OrbCountryInfo: { FullName?: string; Name: string }[] }, OfController>({
      query: getListUnder("OrbCountryInfo")("v1/orb/countries"),
    }),
    updateOrbCountry: build.mutation<ServiceAnswer, OfController & { countryCode: string }>({ query: put("v1/orb/country") }),
    enableDedicatedController: build.mutation<ServiceAnswer, OfController>({ query: post("v1/orb/dedicatedcontroller") }),
    getOrbMesh: build.query<{ enabled?: boolean; radio?: MeshRadio }, OfController>({ query: get("v1/orb/mesh") }),
    enableMesh: build.mutation<ServiceAnswer, OfController & { radio: MeshRadio }>({ query: post("v1/orb/mesh") }),
    regenerateMeshPassphrase: build.mutation<ServiceAnswer, OfController>({ query: post("v1/orb/meshpassphrase") }),
    getSonosCompatibility: build.query<{ sonosCompatibility?: boolean }, OfController>({ query: get("v1/orb/compatibility") }),
    updateSonosCompatibility: build.mutation<ServiceAnswer, OfController & { sonosCompatibility: boolean }>({
      query: put("v1/orb/compatibility"),
    }),
    factoryDefaultOrbGroup: build.mutation<ServiceAnswer, OfController>({
      query: post("v1/orb/factorydefault"),
      invalidatesTags: (_, error) => (error ? [] : allWifiTags),
    }),
  }),
});
