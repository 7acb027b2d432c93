import { lazy } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const DeviceNotes = lazy(() => import("~/device-page/notes/WIDGET_DEVICE_NOTES"));

const NotesScreen = () => <DeviceNotes deviceId={useDeviceMatch().params.deviceId} />;

export default createZintraComponent({ name: "NotesScreen", component: NotesScreen, type: ZintraComponentKind.VELMORA });
