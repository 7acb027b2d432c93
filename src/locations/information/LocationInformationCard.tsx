/*
 * Builds the grid of facts about a location, from customer contact and address to clock, provider
 * and public IP. The facts come from separate reads, the two contexts and the customer and
 * dashboard queries, so the fields fill independently. A missing value can become an edit link
 * once its record has loaded, a failed customer or dashboard read becomes a short notice, and a
 * customer or location still on its way leaves its fields blank. One feature flag decides the
 * order of the fields and whether the subscription plan is among them.
 */
import EmailIcon from "@mui/icons-material/Email";
import PhoneIcon from "@mui/icons-material/Phone";
import Paper from "@mui/material/Paper";
import Skeleton from "@mui/material/Skeleton";
import Stack from "@mui/material/Stack";
import { use } from "react";
import { useProjectSubscriptions } from "~/automation/subscriptions/useProjectSubscriptions";
import { formatPhoneInternational, toTelLink } from "~/customers/customerPhone";
import { useCustomer } from "~/customers/useCustomer";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress, mailtoAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { TextLink } from "~/ui/text/TextLink";
import { DashboardContext } from "../dashboard/DashboardContext";
import { useLocationDashboardQuery } from "../dashboard/dashboard.slice";
import { formatAddress } from "../formatAddress";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { AddressDirectionsLink } from "./AddressDirectionsLink";
import { ContactCopyButton } from "./ContactCopyButton";
import { DashboardInfoField } from "./DashboardInfoField";
import { SiteClock } from "./SiteClock";
import { SubscriptionPlanSummary } from "./SubscriptionPlanSummary";

// What the phone-number input stores when it is left empty.
const BARE_DIAL_CODE = "+1";

const UNREAD = "Could not be loaded";

// On phones the fields stand in the section's own card.
const cardStyle = {
  flex: 1,
  display: "grid",
  gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(3, minmax(0, 1fr))" },
  alignContent: "space-between",
  columnGap: 4,
  rowGap: 2,
  m: 0,
  px: { md: 3 },
  py: { md: 2 },
  borderWidth: { xs: 0, md: 1 },
};

export function LocationInformationCard() {
  const [isNewer] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const { locationData: location } = use(LocationContext);
  const { locationId, customerId } = useLocationIds();
  const { data: customer, isLoading: isReading, hasFailed: isCustomerUnread, refetch } = useCustomer(customerId);
  // Only the error flag is taken from this query; the values themselves arrive through
  // DashboardContext.
  const isDashboardUnread = useLocationDashboardQuery(locationId).isError;
  const { dashboardItems } = use(DashboardContext);
  const { email, phone } = customer ?? {};
  // Stays undefined until the location has loaded, so a field does not offer editing for a value
  // that is merely not there yet.
  const editLocation = location && <EditLink anchor="edit-location-info" />;
  // The failed read is tested first: an edit link there would suggest that the customer has no
  // email or phone.
  const editCustomer = isCustomerUnread ? UNREAD : customer && <EditLink anchor="edit-customer-info" />;
  // This is the same test as in AddressDirectionsLink, so the "not verified" title goes with an
  // address that has no directions link.
  const isUnverified = location && !location.geometry?.lat && !location.geometry?.lng;

  // Job code and public IP are built ahead because their place depends on the flag: third and
  // sixth without it, sixth and ninth with it, where the plan takes the third place.
  const jobCode = (
    <DashboardInfoField id="dashboard_job" title="Job Code">
      {location?.jobCode || editLocation}
    </DashboardInfoField>
  );
  // An address that is at hand is kept even if the dashboard read failed. While nothing is known
  // and nothing has failed, the false renders as blank.
  const publicIp = (
    <DashboardInfoField id="dashboard_ip" title="Public IP Address">
      {dashboardItems.publicIP ?? (isDashboardUnread && UNREAD)}
    </DashboardInfoField>
  );

  // An address that formats to nothing and a phone number that is just the dial code both count as
  // missing and fall back to the edit links.
  return (
    <Stack sx={{ flex: 1, minWidth: 0, "& > [role=alert]": { mt: 0 } }}>
      {isCustomerUnread && <ReadFailure text="The customer could not be loaded." isReloading={isReading} onReload={refetch} />}
      <Paper component="dl" variant="outlined" sx={cardStyle}>
        <DashboardInfoField
          id="dashboard_customer"
          title="Customer name"
          prefixIcon={<ContactCopyButton icon={<PhoneIcon />} label="call phone number" link={phone && toTelLink(phone)} value={phone} />}
          suffixIcon={<ContactCopyButton icon={<EmailIcon />} label="send email" link={email && mailtoAddress(email)} value={email} />}
        >
          {isCustomerUnread ? UNREAD : customer?.name}
        </DashboardInfoField>
        <DashboardInfoField id="dashboard_address" title={isUnverified ? "Address (not verified)" : "Address "}>
          {location && formatAddress(location.addressV2, true) ? (
            <AddressDirectionsLink
              address={{ ...location.addressV2, geometry: location.geometry }}
              postalCodeOnly={location.postalCodeOnly}
            />
          ) : (
            editLocation
          )}
        </DashboardInfoField>
        {isNewer ? <SubscriptionField /> : jobCode}
        <DashboardInfoField id="dashboard_email" title="Email Address">
          {email ? (
            <TextLink href={mailtoAddress(email)} target="_blank" rel="noreferrer">
              {email}
            </TextLink>
          ) : (
            editCustomer
          )}
        </DashboardInfoField>
        <DashboardInfoField id="dashboard_date_time" title="Local Date and Time">
          <SiteClock />
        </DashboardInfoField>
        {isNewer ? jobCode : publicIp}
        <DashboardInfoField id="dashboard_phone" title="Phone number">
          {phone && phone !== BARE_DIAL_CODE ? (
            <TextLink href={toTelLink(phone)}>{formatPhoneInternational(phone)}</TextLink>
          ) : (
            editCustomer
          )}
        </DashboardInfoField>
        <DashboardInfoField id="dashboard_isp" title="Internet Service Provider (ISP)">
          {location?.ispName || editLocation}
        </DashboardInfoField>
        {isNewer && publicIp}
      </Paper>
    </Stack>
  );
}

function EditLink({ anchor }: { anchor: string }) {
  return <TextLink to={locationAddress(useLocationIds(), `project-settings/location-details#${anchor}`)}>click to edit</TextLink>;
}

/**
 * The subscriptions hook runs only when the newer layout renders this component; inside the card
 * it would run for both layouts, as hooks cannot be called conditionally.
 */
function SubscriptionField() {
  const { subscriptions, isLoading, isError } = useProjectSubscriptions();
  return (
    <DashboardInfoField id="dashboard_subscription" title="Subscription plan">
      {isLoading ? <Skeleton width={120} /> : <SubscriptionPlanSummary plans={subscriptions} isIncomplete={isError} />}
    </DashboardInfoField>
  );
}
