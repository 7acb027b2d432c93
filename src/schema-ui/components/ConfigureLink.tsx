/*
 * Draws a card that links to a device's configuration, with its description and relative path
 * taken from the data at its scope.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { useData } from "../engine/dataHooks";
import { addressBelow } from "../engine/routeData";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

function ConfigureLink({ scope }: ZintraElementProps) {
  const { description, path } = useData<{ description?: string; path?: string }>(scope).state ?? {};
  const base = useRouteBase();
  // A missing or empty path is passed on as it is, so the card is not given the bare base as its
  // target.
  const linkTo = path && addressBelow(base, path);
  return <LinkWidget v2 connected title="Configure your device" description={description} linkTo={linkTo} />;
}

export default createZintraComponent({ name: "ConfigureLink", component: ConfigureLink });
