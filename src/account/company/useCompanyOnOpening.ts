import { CompanyActions } from "~/services/facades/CompanyActions";
import { afterTurns } from "~/services/requestOrder";
import { useFreshRead } from "~/ui/writes/useFreshRead";

/** The turn that saves of the contacts take, one after the other. */
export const CONTACT_SAVES = "companyContacts";

/** The shared record may be as old as the session, and a support profile is saved whole: a form starts from a read of its own. */
export function useCompanyOnOpening() {
  return useFreshRead(async () => (await afterTurns(CONTACT_SAVES, CompanyActions.read)).data.items[0] ?? {});
}
