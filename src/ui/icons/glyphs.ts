/*
 * Maps the application's icon names to components, some from the installed icon set and some drawn
 * in `drawnGlyphs`. `FontIcon` passes its `variant` through `resolveGlyphName` and then reads the
 * table with the result, so the lookup can't come back empty. Several names share one drawing, as
 * "tv", "television" and "media-solvane" do, but each keeps its own name, which `FontIcon` also
 * writes into the class. Removing a seemingly spare name therefore changes what is shown wherever
 * that name still arrives as plain text: it quietly turns into the device mark.
 */
import Add from "@mui/icons-material/Add";
import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import BatteryAlert from "@mui/icons-material/BatteryAlert";
import BatteryFull from "@mui/icons-material/BatteryFull";
import Block from "@mui/icons-material/Block";
import Bolt from "@mui/icons-material/Bolt";
import Business from "@mui/icons-material/Business";
import CalendarTodayOutlined from "@mui/icons-material/CalendarTodayOutlined";
import Cast from "@mui/icons-material/Cast";
import Check from "@mui/icons-material/Check";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ChevronLeft from "@mui/icons-material/ChevronLeft";
import ChevronRight from "@mui/icons-material/ChevronRight";
import Close from "@mui/icons-material/Close";
import CloudDownloadOutlined from "@mui/icons-material/CloudDownloadOutlined";
import CloudOutlined from "@mui/icons-material/CloudOutlined";
import Code from "@mui/icons-material/Code";
import ContentCopy from "@mui/icons-material/ContentCopy";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Devices from "@mui/icons-material/Devices";
import DoorbellOutlined from "@mui/icons-material/DoorbellOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import FlashOff from "@mui/icons-material/FlashOff";
import GridView from "@mui/icons-material/GridView";
import HighlightOff from "@mui/icons-material/HighlightOff";
import ImageOutlined from "@mui/icons-material/ImageOutlined";
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Inventory2Outlined from "@mui/icons-material/Inventory2Outlined";
import KeyboardArrowDown from "@mui/icons-material/KeyboardArrowDown";
import KeyboardArrowUp from "@mui/icons-material/KeyboardArrowUp";
import Laptop from "@mui/icons-material/Laptop";
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import LinkGlyph from "@mui/icons-material/Link";
import LocalActivityOutlined from "@mui/icons-material/LocalActivityOutlined";
import LockOutlined from "@mui/icons-material/LockOutlined";
import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import Menu from "@mui/icons-material/Menu";
import MoreVert from "@mui/icons-material/MoreVert";
import Notes from "@mui/icons-material/Notes";
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import OndemandVideo from "@mui/icons-material/OndemandVideo";
import PauseCircleOutlined from "@mui/icons-material/PauseCircleOutlined";
import PeopleOutlined from "@mui/icons-material/PeopleOutlined";
import PersonOutlined from "@mui/icons-material/PersonOutlined";
import PlaceOutlined from "@mui/icons-material/PlaceOutlined";
import PlayCircleOutlined from "@mui/icons-material/PlayCircleOutlined";
import Public from "@mui/icons-material/Public";
import RestartAlt from "@mui/icons-material/RestartAlt";
import RouterOutlined from "@mui/icons-material/RouterOutlined";
import Schedule from "@mui/icons-material/Schedule";
import Search from "@mui/icons-material/Search";
import SettingsEthernet from "@mui/icons-material/SettingsEthernet";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import SettingsRemoteOutlined from "@mui/icons-material/SettingsRemoteOutlined";
import Smartphone from "@mui/icons-material/Smartphone";
import SpeakerGroupOutlined from "@mui/icons-material/SpeakerGroupOutlined";
import SpeakerOutlined from "@mui/icons-material/SpeakerOutlined";
import Speed from "@mui/icons-material/Speed";
import Terminal from "@mui/icons-material/Terminal";
import Tune from "@mui/icons-material/Tune";
import Tv from "@mui/icons-material/Tv";
import VisibilityOffOutlined from "@mui/icons-material/VisibilityOffOutlined";
import VisibilityOutlined from "@mui/icons-material/VisibilityOutlined";
import VolumeUpOutlined from "@mui/icons-material/VolumeUpOutlined";
import WarningAmber from "@mui/icons-material/WarningAmber";
import Web from "@mui/icons-material/Web";
import WifiOff from "@mui/icons-material/WifiOff";
import type { ComponentType } from "react";
import * as drawn from "./drawnGlyphs";

// The shell loads this table, so every new drawing weighs on the first load.
export const glyphs = {
  // Actions and signs
  add: Add,
  "arrow-down": KeyboardArrowDown,
  "arrow-left": ChevronLeft,
  "arrow-right": ChevronRight,
  "arrow-up": KeyboardArrowUp,
  calendar: CalendarTodayOutlined,
  check: Check,
  "check-icon": Check,
  "check-round": CheckCircleOutlined,
  close: Close,
  cog: SettingsOutlined,
  "delete-icon": Close,
  "delete-round": HighlightOff,
  download: FileDownloadOutlined,
  "dropdown-arrow": ArrowDropDown,
  edit: EditOutlined,
  locked: LockOutlined,
  "menu-launch": Menu,
  "menu-notifications": NotificationsOutlined,
  more: MoreVert,
  "more-info": InfoOutlined,
  "no-access": Block,
  "notify-off": NotificationsOffOutlined,
  "notify-on": NotificationsOutlined,
  pause: PauseCircleOutlined,
  pending: Schedule,
  play: PlayCircleOutlined,
  "popup-alert": WarningAmber,
  reset: RestartAlt,
  search: Search,
  trash: DeleteOutlined,
  "view-hide": VisibilityOffOutlined,
  "view-show": VisibilityOutlined,

  // People, places and pages
  cloud: CloudOutlined,
  "cloud-add": drawn.cloudAdd,
  "cloud-devices": Devices,
  "cloud-download": CloudDownloadOutlined,
  company: Business,
  devices: Devices,
  globe: Public,
  image: ImageOutlined,
  link: LinkGlyph,
  inventory: Inventory2Outlined,
  "local-activity": LocalActivityOutlined,
  location: PlaceOutlined,
  members: PeopleOutlined,
  notes: Notes,
  "pro-diagnostics": drawn.pulse,
  "pro-speedometer": Speed,
  room: MeetingRoomOutlined,
  shared: drawn.personSharedIn,
  template: ContentCopy,
  user: PersonOutlined,
  "user-out": drawn.personSharedOut,
  "user-pro": drawn.personWithStar,
  "user-shared": drawn.personSharedOut,

  // Network
  "cm-ethernet": SettingsEthernet,
  "cm-laptop": Laptop,
  "cm-mobile": Smartphone,
  "connect-local-ui": Web,
  "connect-ssh": Terminal,
  "connect-telnet": Code,
  "network-hub": drawn.hub,
  "network-hubfound": drawn.device,
  "network-hubfound-plus": drawn.devicePlus,
  "network-module": drawn.transceiverCage,
  "network-port-connected": drawn.portConnected,
  "network-port-disconnected": drawn.portEmpty,
  "network-port-poe": drawn.portPowered,
  "network-router": RouterOutlined,
  "network-switch": drawn.networkSwitch,
  "network-wap": drawn.accessPoint,
  wifi: drawn.fullSignal,
  "wifi-low": drawn.weakSignal,
  "wifi-med": drawn.fairSignal,
  "wifi-offline": WifiOff,

  // Power
  "power-battery": BatteryFull,
  "power-battery-low": BatteryAlert,
  "power-device": drawn.powerStrip,
  "power-device-ups": drawn.batteryUnit,
  "power-outlet": drawn.outlet,
  "power-outlet-20a": drawn.outlet20A,
  "power-outlet-c13": drawn.outletC13,
  "power-voltage-safe": Bolt,
  "power-voltage-unsafe": FlashOff,

  // Cameras, sound, picture and control
  audio: VolumeUpOutlined,
  control: drawn.touchPanel,
  "control-fennic": Tune,
  "lighting-lutron-bridge": LightbulbOutlined,
  "logo-urc": SettingsRemoteOutlined,
  "media-amplifier": drawn.amplifier,
  "media-castline": Cast,
  "media-solvane": Tv,
  "media-sorvent": SpeakerGroupOutlined,
  speakers: SpeakerOutlined,
  "surv-doorbell": DoorbellOutlined,
  "surv-ip-camera": drawn.camera,
  "surv-nvr-dvr": drawn.recorder,
  television: Tv,
  tv: Tv,
  video: OndemandVideo,
  viewport2x2: GridView,
} satisfies Record<string, ComponentType>;

/**
 * Derived from the table, so a new entry extends the type by itself. This works because the table
 * is checked with `satisfies`: an annotation of `Record<string, ComponentType>` would widen the
 * keys to `string`, and misspelt names in code typed with `GlyphName` would no longer be caught.
 */
export type GlyphName = keyof typeof glyphs;

/**
 * Only the table's own keys count. With `in` or a plain lookup, a name such as "constructor" would
 * be found on the object's prototype, and `FontIcon` would try to render something that is no
 * glyph. The type predicate lets the caller use the checked string as a `GlyphName` without a
 * cast.
 */
const isGlyphName = (name: string): name is GlyphName => Object.hasOwn(glyphs, name);

/** Names also arrive from the service, some in their class form ("icon-cog"). One that we can't draw gets the general device mark. */
export function resolveGlyphName(variant: string): GlyphName {
  // Strips "icon-" from the start, together with any classes before it that end in a space.
  // "icon-cog" becomes "cog", and "velmora-custom icon-popup-alert" becomes "popup-alert".
  // "check-icon" stays whole, because "icon-" has to open the text or follow a space. Classes
  // after the name aren't removed: "icon-cog large" becomes "cog large", which is no key of the
  // table.
  const name = variant.replace(/^(.* )?icon-/, "");
  // The match is exact and case-sensitive, so "Cog", an empty string and an unknown "toaster" all
  // end at the fallback. That fallback must itself remain a key of the table, since `FontIcon`
  // renders the result without another check; the return type enforces this when the code is
  // compiled.
  return isGlyphName(name) ? name : "network-hubfound";
}
