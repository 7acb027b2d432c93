import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function CustomersMapPage() {
  return <NotBuiltYet title="Map" />;
}
