/*
 * Maps short icon names to MUI icon components, so that menus can name an icon by a string and
 * need not import it. `NavDrawerLink` and the bottom bar's items look the name up and render the
 * result. The type at the end is derived from the map and keeps the two in agreement.
 */
import AccountCircleOutlined from "@mui/icons-material/AccountCircleOutlined";
import AddCircleOutlineOutlined from "@mui/icons-material/AddCircleOutlineOutlined";
import Business from "@mui/icons-material/Business";
import CampaignOutlined from "@mui/icons-material/CampaignOutlined";
import Check from "@mui/icons-material/Check";
import CloudSyncOutlined from "@mui/icons-material/CloudSyncOutlined";
import ContentCopy from "@mui/icons-material/ContentCopy";
import DescriptionOutlined from "@mui/icons-material/DescriptionOutlined";
import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import GroupsOutlined from "@mui/icons-material/GroupsOutlined";
import InsertChartOutlined from "@mui/icons-material/InsertChartOutlined";
import Inventory2Outlined from "@mui/icons-material/Inventory2Outlined";
import LocalActivityOutlined from "@mui/icons-material/LocalActivityOutlined";
import MapOutlined from "@mui/icons-material/MapOutlined";
import MoreVert from "@mui/icons-material/MoreVert";
import MoveDown from "@mui/icons-material/MoveDown";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import PaidOutlined from "@mui/icons-material/PaidOutlined";
import PeopleOutlined from "@mui/icons-material/PeopleOutlined";
import PersonAddOutlined from "@mui/icons-material/PersonAddOutlined";
import RateReviewOutlined from "@mui/icons-material/RateReviewOutlined";
import Search from "@mui/icons-material/Search";
import SellOutlined from "@mui/icons-material/SellOutlined";
import Storage from "@mui/icons-material/Storage";
import SupportAgent from "@mui/icons-material/SupportAgent";
import TaskOutlined from "@mui/icons-material/TaskOutlined";
import Update from "@mui/icons-material/Update";

/**
 * The values are components, not elements, so whoever renders them decides on size and colour. A
 * key names the icon's use and may differ from the component: `template` is a copy symbol, `done`
 * a check mark, `transfer` a downward move. Entries can be shared, as `add-circle-outline` is by
 * Submit and Manual entry, so swapping a component changes all its links.
 */
export const navIcons = {
  people: PeopleOutlined,
  map: MapOutlined,
  "insert-chart": InsertChartOutlined,
  notifications: NotificationsOutlined,
  inventory: Inventory2Outlined,
  template: ContentCopy,
  business: Business,
  "account-circle": AccountCircleOutlined,
  campaign: CampaignOutlined,
  description: DescriptionOutlined,
  "support-agent": SupportAgent,
  "rate-review": RateReviewOutlined,
  done: Check,
  "add-circle-outline": AddCircleOutlineOutlined,
  sell: SellOutlined,
  search: Search,
  "person-add": PersonAddOutlined,
  group: GroupsOutlined,
  transfer: MoveDown,
  paid: PaidOutlined,
  "local-activity": LocalActivityOutlined,
  storage: Storage,
  update: Update,
  "cloud-sync": CloudSyncOutlined,
  download: FileDownloadOutlined,
  task: TaskOutlined,
  "more-vert": MoreVert,
};

/**
 * Follows the map by itself: a new entry is accepted at once, and removing or renaming one turns
 * its remaining uses into type errors. This depends on the map having no wider annotation; as a
 * `Record<string, …>` it would let any string through.
 */
export type NavIconKey = keyof typeof navIcons;
