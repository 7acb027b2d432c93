/*
 * Builds the Categories menu from one table that pairs each category and its pages with the
 * content to show. Feature flags and the site's devices decide which entries are shown. The
 * visible ones are then flattened into a single list in which each category is followed by its
 * pages, with ids that match the address below "categories".
 */
import type { ReactNode } from "react";
import { useParams } from "react-router";
import { ControlAutomationCategoryView } from "~/automation/project-cards/ControlAutomationCategoryView";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import type { SideMenuListItem } from "../side-menu/sideMenuItems";
import { CategoriesOverviewCards } from "./CategoriesOverviewCards";
import { type DeviceCategory, isCategoryDevice, type LocationCategoryId } from "./categoryDevices";
import {
  DiscoveredCategoryList,
  EntertainmentCategoryList,
  LightingCategoryList,
  NetworkingCategoryList,
  PowerCategoryList,
  RemoteManagementCategoryList,
  SurveillanceCategoryList,
} from "./categoryLists";
import { ZigbeeCategoryTitle } from "./ZigbeeCategoryTitle";

/**
 * The heavier pages are loaded through dynamic imports, so their code stays out of this module's
 * own bundle. The second argument repeats the name of the module's export and must change along
 * with it.
 */
const EntertainmentConfigurationPage = lazyScreen(
  () => import("~/av/entertainment/EntertainmentConfigurationPage"),
  "EntertainmentConfigurationPage",
);
const LightingConfiguration = lazyScreen(() => import("~/lighting/configuration/LightingConfiguration"), "LightingConfiguration");
const RoutinesListPage = lazyScreen(() => import("~/automation/routines/list/RoutinesListPage"), "RoutinesListPage");
const NetworkActivityFeed = lazyScreen(() => import("~/wifi/category/NetworkActivityFeed"), "NetworkActivityFeed");
const NetworkingConfiguration = lazyScreen(() => import("~/wifi/category/NetworkingConfiguration"), "NetworkingConfiguration");
const ProToolsPage = lazyScreen(() => import("~/agent/tools/ProToolsPage"), "ProToolsPage");
const RemoteManagementSettings = lazyScreen(() => import("~/agent/settings/RemoteManagementSettings"), "RemoteManagementSettings");

/**
 * A missing isShown means shown; see the filter below.
 */
type Page = { id: string; name: string; content: ReactNode; isShown?: boolean };
/**
 * The intersection narrows a category's id to the known ones, while the ids of its pages stay free
 * strings.
 */
type Category = Page & { id: LocationCategoryId; pages?: Page[] };

type Site = {
  devices: DeviceListItem[];
  /**
   * Pro Tools needs this as its deviceId. While it is missing, that page's content is a loading
   * indicator.
   */
  hubDeviceId?: string;
  /** The agent's pages then wait for its id. */
  isHubUnknown?: boolean;
};

/** The table of categories, in the menu's order. A family's page is a `lazyScreen`. */
function useCategories({ devices, hubDeviceId, isHubUnknown }: Site): Category[] {
  const [hasRoutines] = useSplitTreatment(FeatureFlag.routines);
  const [hasLighting] = useSplitTreatment(FeatureFlag.lightingBulbs);
  const [hasLightingList] = useSplitTreatment(FeatureFlag.lightingBulbsMLPPlus);
  const [hasActivityFeed] = useSplitTreatment(FeatureFlag.networkActivityFeed);
  const [hasZigbee] = useSplitTreatment(FeatureFlag.zigbeeMesh);
  // Uses the same predicates as the lists, so an entry shown for its devices opens a list that
  // holds at least one. A device may count for two categories.
  const hasDevices = (category: DeviceCategory) => devices.some(isCategoryDevice[category]);
  // Shared by the Lighting category and its Configuration page. Without the list flag both show
  // this same element.
  const lightingConfiguration = <LightingConfiguration />;

  // The elements are mere descriptions: a list's hooks and requests start when its content is
  // rendered, not when this table is built. Overview, Control & Automation and Entertainment have
  // no isShown and so stay in the menu even at a site without devices.
  return [
    { id: "overview", name: "Overview", content: <CategoriesOverviewCards hasDevices={hasDevices} /> },
    {
      id: "control-automation",
      name: "Control & Automation",
      content: <ControlAutomationCategoryView />,
      pages: [{ id: "routines", name: "Routines", content: <RoutinesListPage />, isShown: hasRoutines }],
    },
    {
      id: "entertainment",
      name: "Entertainment",
      content: <EntertainmentCategoryList />,
      pages: [{ id: "configuration", name: "Configuration", content: <EntertainmentConfigurationPage /> }],
    },
    {
      id: "lighting",
      name: "Lighting",
      content: hasLightingList ? <LightingCategoryList /> : lightingConfiguration,
      isShown: hasLighting,
      pages: [{ id: "configuration", name: "Configuration", content: lightingConfiguration }],
    },
    {
      id: "networking",
      name: "Networking",
      content: <NetworkingCategoryList />,
      isShown: hasDevices("networking"),
      pages: [
        { id: "configuration", name: "Configuration", content: <NetworkingConfiguration /> },
        { id: "activity-feed", name: "Activity", content: <NetworkActivityFeed />, isShown: hasActivityFeed },
      ],
    },
    { id: "power", name: "Power", content: <PowerCategoryList />, isShown: hasDevices("power") },
    {
      id: "remote-management",
      name: "Remote Management",
      content: <RemoteManagementCategoryList />,
      isShown: hasDevices("remote-management"),
      pages: [
        { id: "configuration", name: "Configuration", content: <RemoteManagementSettings /> },
        {
          id: "pro-tools",
          name: "Pro Tools",
          content: hubDeviceId ? <ProToolsPage deviceId={hubDeviceId} /> : <PageLoadingIndicator />,
          isShown: Boolean(hubDeviceId) || isHubUnknown,
        },
      ],
    },
    { id: "surveillance", name: "Surveillance", content: <SurveillanceCategoryList />, isShown: hasDevices("surveillance") },
    { id: "zigbee", name: "Zigbee", content: <ZigbeeCategoryTitle />, isShown: hasZigbee },
    { id: "discovered", name: "Discovered", content: <DiscoveredCategoryList />, isShown: hasDevices("discovered") },
  ];
}

/**
 * The default covers undefined, so an entry without isShown passes and false removes it. A
 * category without pages gives an empty list.
 */
const shown = <Entry extends Page>(entries: Entry[] = []) => entries.filter(({ isShown = true }) => isShown);

/** The categories that the site has, each followed by its pages. */
export function useCategoryMenuList(site: Site): SideMenuListItem[] {
  const { categoryId } = useParams();
  // Hidden categories are removed first, so their pages go with them and the index counts visible
  // entries only. With Lighting hidden, Networking follows Overview, Control & Automation and
  // Entertainment and gets order 4.
  return shown(useCategories(site)).flatMap(({ id, name, content, pages }, index) => {
    // Prefixes the category's id, which keeps the three "configuration" pages and the lighting one
    // distinct: "networking/configuration" is one of the results. A page's order starts at 0
    // within its category.
    const childItems = shown(pages).map((page, order) => ({ ...page, id: `${id}/${page.id}`, order, isChild: true }));
    // The pages appear twice, nested in their category and again as entries after it, so a reader
    // of the flat list finds them without descending. The category named by the route starts
    // expanded.
    return [{ id, name, content, order: index + 1, childItems, isExpanded: id === categoryId }, ...childItems];
  });
}
