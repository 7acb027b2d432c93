import { lazy } from "react";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const ActivitiesScreen = lazy(async () => ({ default: (await import("~/device-page/activities/ActivitiesScreen")).ActivitiesScreen }));

export default createZintraComponent({ name: "ActivitiesScreen", component: ActivitiesScreen, type: ZintraComponentKind.VELMORA });
