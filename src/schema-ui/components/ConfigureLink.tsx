import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { joinPaths } from "~/ui/routing/joinPaths";
import { useData, useZintraMeta } from "../engine/dataHooks";
import { type BaseMatch, RouteMeta } from "../engine/routeData";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

function ConfigureLink({ scope }: ZintraElementProps) {
  const { description, path } = useData<{ description?: string; path?: string }>(scope).state ?? {};
  const baseMatch = useZintraMeta<BaseMatch>(RouteMeta.RouteBaseMatch);
  const linkTo = path && baseMatch ? joinPaths(baseMatch.url, path) : path;
  return <LinkWidget v2 connected title="Configure your device" description={description} linkTo={linkTo} />;
}

export default createZintraComponent({ name: "ConfigureLink", component: ConfigureLink });
