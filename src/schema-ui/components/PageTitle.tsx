/*
 * Draws the title stored at the fixed pointer `#/title`, whatever scope the element has. "Device"
 * stands in for a missing title, while `??` lets an empty one stay empty.
 */
import Box from "@mui/material/Box";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useStaticData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const KitPageTitle = lazyScreen(() => import("~/ui/page/PageTitle"), "PageTitle");

function PageTitle() {
  const title = useStaticData().get<string>("#/title") ?? "Device";
  return (
    <Box sx={{ mb: 2 }}>
      <KitPageTitle title={title} />
    </Box>
  );
}

export default createZintraComponent({ name: "PageTitle", component: PageTitle, type: ZintraComponentKind.VELMORA });
