import { failureStatus } from "~/services/failure";
import { filterPair } from "~/services/filters";
import { READ_ONCE } from "~/services/requestOrder";
import { store } from "~/services/store";
import { type DealerRecord, dealersApi } from "../dealers/dealers.slice";
import { type OpsDeviceRecord, opsDevicesApi } from "../devices/opsDevices.slice";

export type Search = { searchBy: "accountNum" | "companyName" | "erpCode" | "macAddress" | "contactName"; searchValue: string };

/** Either the dealers or the one device that has the address. */
export type FoundRecords = { dealers: DealerRecord[]; devices: OpsDeviceRecord[] };

export async function findRecords({ searchBy, searchValue }: Search): Promise<FoundRecords> {
  if (searchBy === "macAddress") {
    const { data, error } = await store.dispatch(
      opsDevicesApi.endpoints.lookupDeviceByMacAddress.initiate({ macAddress: searchValue }, READ_ONCE),
    );
    if (error && failureStatus(error) !== 404) throw error;
    return { dealers: [], devices: !error && data?.macAddress ? [data] : [] };
  }

  // A filter can hold neither comma nor colon, so the service gets the text up to there and the rest is matched here.
  const text = searchValue.trim();
  const [start] = text.split(/[,:]/);
  const search = dealersApi.endpoints.searchCompanies.initiate({ filter: filterPair(searchBy, start), limit: 100 }, READ_ONCE);
  const { items } = await store.dispatch(search).unwrap();
  const dealers = start === text ? items : items.filter((dealer) => dealer[searchBy]?.toLowerCase().includes(text.toLowerCase()));
  return { dealers, devices: [] };
}
