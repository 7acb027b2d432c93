/** The crumbs of the fixed words in paths. A word that is missing here gets none. */
export const segmentLabels: Record<string, string> = {
  customers: "Customers",
  map: "Map",
  reports: "Reports",
  notifications: "Notifications",
  inventory: "Inventory",
  "configuration-templates": "Templates",
  "user-settings": "User Settings",
  "customer-support": "Customer Support",
  feedback: "Feedback",
  "style-guide": "Style Guide",

  account: "Account",
  "add-group": "Add Group",
  "add-user": "Add User",
  "transfer-ownership": "Transfer Ownership",

  categories: "Categories",
  device: "Devices",
  "project-settings": "Project Settings",
  "room-management": "Room Management",
  settings: "Settings",
  castline: "Castline",
  "video-walls": "Video Walls",
  "wifi-management": "Wi-Fi Management",

  "client-services": "Client Services",
  commands: "Commands",
  "network-controls": "Network Controls",
  "add-profile": "Add Profile",
  "edit-schedule": "Edit Schedule",
  users: "Users",
};
