import { companiesApi } from "~/services/slices/companies.slice";
import { storedRecord } from "~/services/storedRecord";
import { useFreshRead } from "~/ui/writes/useFreshRead";

/** Contacts and logo are changed through its `write`: on a slow line an older text could else arrive last. */
export const storedCompany = storedRecord(companiesApi.endpoints.getCompaniesV1, {});

/** The shared record may be as old as the session, and a support profile is saved whole: a form starts from a read of its own. */
export function useCompanyOnOpening() {
  return useFreshRead(async () => (await storedCompany.read()).items[0] ?? {});
}
