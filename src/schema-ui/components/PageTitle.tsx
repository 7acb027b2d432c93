import { lazy } from "react";
import { useStaticData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind } from "../engine/ZintraComponentRecord";

const KitPageTitle = lazy(async () => ({ default: (await import("~/ui/page/PageTitle")).PageTitle }));

const PageTitle = () => <KitPageTitle title={useStaticData().get<string>("#/title") ?? "Device"} />;

export default createZintraComponent({ name: "PageTitle", component: PageTitle, type: ZintraComponentKind.VELMORA });
