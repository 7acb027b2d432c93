/*
 * Offers the device page's activities screen to the schema engine, loading its module through a
 * dynamic import.
 */
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const ActivitiesScreen = lazyScreen(() => import("~/device-page/activities/ActivitiesScreen"), "ActivitiesScreen");

export default createZintraComponent({ name: "ActivitiesScreen", component: ActivitiesScreen, type: ZintraComponentKind.VELMORA });
