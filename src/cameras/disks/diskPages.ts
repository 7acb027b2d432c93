/** The page's two faces, and the row that leads to each. */
export const DISK_PAGES = {
  plain: { segment: "configure-disk-management", title: "Disk Management", description: "Manage Hard Drive Performance and Settings" },
  raid: {
    segment: "configure-disk-raid-management",
    title: "Disk Management & RAID Configuration",
    description: "Manage hard drive settings to optimize performance and data protection.",
  },
};
