/*
 * Wraps `Placeholder` with fixed texts for empty lists; only the title for missing units comes
 * from the caller.
 */
import { Placeholder } from "~/ui/page/Placeholder";
import { TextLink } from "~/ui/text/TextLink";
import { useCastlineAddresses } from "./useCastlineSystem";

// What the system page and the controller's info widget say in place of an empty list.

export function NoUnitsFound({ title }: { title: string }) {
  return <Placeholder id="" title={title} description="Castline controller automatically discovers newly connected units every minute" />;
}

export function NoVideoWalls() {
  // The address comes from a hook, so this has to be rendered as a component, not called as a
  // function.
  const { newWall } = useCastlineAddresses();
  // The non-breaking spaces keep the link on one line with the words next to it.
  const description = (
    <>
      Please&nbsp;<TextLink to={newWall}>add Video Wall</TextLink>&nbsp;to proceed
    </>
  );
  return <Placeholder id="" title="No Video Walls have been created" description={description} />;
}

export function NoWallReceivers() {
  return (
    <Placeholder id="" title="No Receivers Associated" description="Click on the Video Wall to go to it's settings and add receivers" />
  );
}
