import { CompanyActions } from "~/services/facades/CompanyActions";
import { afterTurns, takeTurn } from "~/services/requestOrder";
import { useFreshRead } from "~/ui/writes/useFreshRead";

const TURN = "companyContacts";

/** Sends a change of contacts or logo after the earlier ones: on a slow line an older text could else arrive last. */
export const changeContacts = <Result>(send: () => Promise<Result>) => takeTurn(TURN, send);

/** The shared record may be as old as the session, and a support profile is saved whole: a form starts from a read of its own. */
export function useCompanyOnOpening() {
  return useFreshRead(async () => (await afterTurns(TURN, CompanyActions.read)).data.items[0] ?? {});
}
