import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function AccountRoutes() {
  return <NotBuiltYet title="Account" />;
}
