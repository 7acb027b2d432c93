import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function FeedbackPage() {
  return <NotBuiltYet title="Feature Requests" />;
}
