/*
 * Maps the location operations to their HTTP calls. Three small helpers carry the reads: `read`
 * fetches one record, `readPage` a page of rows, and `readList` builds a page reader with a
 * default query. Changes and orders call `apiClient` directly with the caller's object as the
 * body.
 */
import { apiClient } from "../apiClient";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Location, LocationQuery, LocationSummary, NewLocation } from "../slices/Location";
import type { LocationHeader } from "../slices/LocationHeader";
import type { LocationUpdate, MoreLocationsQuery } from "../slices/locations.slice";

type OfLocation = { locationId: string };
type ContentFiltering = { isContentFilteringEnabled: boolean; contentFilteringOption?: string };
/**
 * A read answers with `isContentFilteringEnabled`, but a save takes `enableContentFiltering`, so
 * an answer has to be mapped before it can be sent back.
 */
type ContentFilteringChange = OfLocation & { enableContentFiltering: boolean; contentFilteringOption?: string };

const read = <Answer>(url: string, params: object) => apiClient.get<Answer>(url, { params });
/**
 * `list` names the field of the answer that holds the rows, so it has to match the list field of
 * `PagedResult`.
 */
const readPage = <Item>(url: string, params: object) => apiClient.get<PagedResult<Item>>(url, { params, list: "items" });
/**
 * The outer call fixes the path and the row type, the inner one takes the query. The default
 * applies only when the query is left out and is not merged: `{ filter: "a:b" }` goes out without
 * limit, offset or sort.
 */
const readList =
  <Item>(url: string) =>
  (query: LocationQuery = { limit: 100, offset: 0, sort: "name:asc" }) =>
    readPage<Item>(url, query);

/** The location calls of the older screens. They pass the request cache by, so its lists do not hear of a change. */
export const LocationsActions = {
  readv2: (query: LocationQuery) => readPage<Location>("/v2/locations", query),
  summary: (query: OfLocation) => read<{ notes?: string }>("/v1/locations/summary", query),
  customerCoverage: <Row>(query: ListQuery) => readPage<Row>("/v1/locations/coverage", query),

  /** `locationNotes` is already JSON text. */
  patch: (change: OfLocation & { locationNotes: string }) => apiClient.patch<ServiceAnswer>("/v1/locations", change),
  updateNotifications: (change: OfLocation & { enable: boolean }) => apiClient.put<ServiceAnswer>("/v1/locations/notifications", change),
  assignGroups: (assignment: { groupIds: string[]; locationIds: string[] }) =>
    apiClient.put<ServiceAnswer>("/v1/locations/groups", assignment),

  readContentFiltering: (query: OfLocation) => read<ContentFiltering>("/v1/locations/contentfiltering", query),
  /** A save can fail with a successful answer: its `status` is "failure" then. */
  updateContentFiltering: (change: ContentFilteringChange) => apiClient.put<{ status?: string }>("/v1/locations/contentfiltering", change),

  // @unlinked No screen calls the operations from here on.
  create: (location: NewLocation) => apiClient.post<ServiceAnswer & Location>("/v3/locations", location),
  read: readList<Location>("/v1/locations"),
  readSimple: readList<LocationSummary>("/v1/locations/simple"),
  readSimpleV2: readList<LocationSummary>("/v2/locations/simple"),
  // Unlike the three lists above it has no default query: `{ customerId: "c" }` goes out as just
  // that, with no limit or sort.
  readMoreLocations: (query: MoreLocationsQuery) => readPage<LocationSummary>("/v1/locations/morelocations", query),
  header: (query: OfLocation) => read<LocationHeader>("/v1/locations/header", query),
  update: (location: LocationUpdate) => apiClient.put<ServiceAnswer>("/v2/locations", location),
  scan: (order: OfLocation) => apiClient.post<ServiceAnswer>("/v1/locations/scan", order),
  forgetInactiveDevices: (order: OfLocation) => apiClient.post<ServiceAnswer>("/v1/locations/forgetinactivedevices", order),
  // A read in spite of its method: the query travels as the body of a POST, not in the address.
  getNetworkClientLists: <Answer = ServiceAnswer>(query: OfLocation) => apiClient.post<Answer>("/v1/locations/networkclientlists", query),
  // Shares its path with `runSpeedtest`; the method alone tells reading the results from ordering
  // a new run.
  getSpeedtestData: <Answer = ServiceAnswer>(query: OfLocation) => read<Answer>("/v1/locations/speedtest", query),
  runSpeedtest: (order: OfLocation) => apiClient.post<ServiceAnswer>("/v1/locations/speedtest", order),
  readProSettings: <Answer = ServiceAnswer>(query: OfLocation) => read<Answer>("/v1/locations/prosettings", query),
  // The type asks for no more than a `locationId`; further fields are accepted and sent as they
  // stand.
  updateProSettings: <Settings extends OfLocation>(settings: Settings) =>
    apiClient.put<ServiceAnswer>("/v1/locations/prosettings", settings),
};
