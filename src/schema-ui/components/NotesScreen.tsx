/*
 * Shows the notes of the device whose id stands in the matched route, handing the notes module to
 * `lazyScreen` as a dynamic import.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const DeviceNotes = lazyScreen(() => import("~/device-page/notes/WIDGET_DEVICE_NOTES"), "default");

const NotesScreen = () => <DeviceNotes deviceId={useDeviceMatch().params.deviceId} />;

export default createZintraComponent({ name: "NotesScreen", component: NotesScreen, type: ZintraComponentKind.VELMORA });
