import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function LinkedResourcesPage() {
  return <NotBuiltYet title="Linked Resources" />;
}
