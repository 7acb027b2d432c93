import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function ReportsPage() {
  return <NotBuiltYet title="Reports" />;
}
