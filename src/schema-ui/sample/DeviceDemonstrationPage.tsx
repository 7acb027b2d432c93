import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function DeviceDemonstrationPage() {
  return <NotBuiltYet title="Device Demonstration" />;
}
