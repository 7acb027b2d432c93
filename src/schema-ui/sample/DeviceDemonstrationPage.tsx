/*
 * Shows a sample device screen from fixed values, with no service behind it. The JSON schema
 * describes the data, the UI schema lays out the components, and the envelope carries the values;
 * `ZintraRenderer` gets all three. They are tied together by pointers: a `scope` such as
 * "#/router/tabs" names the same place in the schema and in the envelope's `data`. Whoever renames
 * a member must therefore change it in all three.
 */
import type { ZintraUiSchema } from "../engine/ZintraComponentRecord";
import { ZintraRenderer } from "../engine/ZintraRenderer";
import type { JsonSchema } from "../state/schemas";

const text = { type: "string" };
const flag = { type: "boolean" };
const record = (properties: Record<string, JsonSchema>, required?: string[]) => ({ type: "object", properties, required });
/**
 * A route requires `path` and `name`. The extra properties are spread last, so one called `path`
 * would replace the text schema given here.
 */
const route = (properties?: Record<string, JsonSchema>) => record({ path: text, name: text, ...properties }, ["path", "name"]);
const subRoute = route({ icon: text });

/**
 * Pointers leave out the `properties` keyword: the schema at
 * properties/state/properties/fakeDialog is addressed as "#/state/fakeDialog". `deviceDetails`
 * accepts members of any name, so its data can grow without a change here.
 */
const SCHEMA = record({
  state: record({ fakeDialog: record({ open: flag, title: text, action: text }, ["open", "title", "action"]) }),
  router: record({
    tabs: record({ path: text, subRoutes: record({ details: subRoute, configure: subRoute, activities: subRoute, notes: subRoute }) }, [
      "path",
      "name",
    ]),
    configureIpSettings: route({ description: text }),
    roomEq: route(),
  }),
  deviceDetails: { type: "object", additionalProperties: true },
  textfield: record({ value: { type: ["string", "number"] }, label: text, readOnly: flag, disabled: flag }),
});

const page = (scope: string, child: ZintraUiSchema) => ({ type: "Page", scope, children: [child] });

/**
 * The page for the IP settings stands beside the tabs, not within them. The tab `configure` holds
 * a link whose scope is the data of that same route.
 */
const UI_SCHEMA: ZintraUiSchema = {
  type: "Layout",
  children: [
    { type: "PageTitle" },
    {
      type: "Router",
      children: [
        page("#/router/configureIpSettings", { type: "TextField", scope: "#/textfield" }),
        {
          type: "Tabs",
          scope: "#/router/tabs",
          children: [
            page("#/router/tabs/subRoutes/details", { type: "DeviceDetails", scope: "#/deviceDetails" }),
            page("#/router/tabs/subRoutes/configure", { type: "ConfigureLink", scope: "#/router/configureIpSettings" }),
          ],
        },
      ],
    },
  ],
};

const ENVELOPE = {
  data: {
    title: "Device Demonstration",
    state: { fakeDialog: { open: false, title: "Apply the settings?", action: "#/state/apply:run" } },
    router: {
      tabs: {
        path: "/",
        name: "tabs",
        subRoutes: {
          details: { path: "details", name: "details", icon: "pro-speedometer" },
          configure: { path: "configure", name: "configure", icon: "cog" },
          activities: { path: "activities", name: "activities" },
          notes: { path: "notes", name: "notes" },
        },
      },
      configureIpSettings: { path: "ip-settings", name: "configureIpSettings", description: "Set the device's address on the network" },
      roomEq: { path: "room-eq", name: "roomEq" },
    },
    deviceDetails: {
      deviceDetails: {
        macAddress: "02:00:5E:10:00:01",
        brand: "Velmora",
        model: "Sample",
        serialNumber: "SAMPLE0001",
        firmware: "1.0.0",
        dhcpEnabled: true,
        lanAddress: "192.168.1.50",
        subnetMask: "255.255.255.0",
        defaultGateway: "192.168.1.1",
        pingResponsePercentage: 100,
        pingResponseTime: 12,
      },
      highlight: { zones: { label: "Zones", value: "4" }, temperature: { label: "Temperature", value: "38 °C" } },
    },
    textfield: { value: "192.168.1.50", label: "IP Address", readOnly: false, disabled: false },
  },
};

/**
 * The three values stand outside the component, so every render passes the same objects.
 */
export function DeviceDemonstrationPage() {
  return <ZintraRenderer debug data={ENVELOPE} schema={SCHEMA} uiSchema={UI_SCHEMA} />;
}
