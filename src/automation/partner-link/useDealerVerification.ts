import { useParams } from "react-router";
import { type DealerMapping, useDealerMappings, useLocationDealerMappings } from "~/services/slices/dealerMappings.slice";

/** What the user was trying to reach when asked to link a partner account. */
export const LinkAccountReason = { automationProject: 0, osUpdate: 1, showroomAndDemo: 2 } as const;
export type LinkAccountReason = (typeof LinkAccountReason)[keyof typeof LinkAccountReason];

const FRESH_SECONDS = 10;

/** False while there is no answer. */
export const lacksCertification = (list?: { items: DealerMapping[] }) =>
  Boolean(list && !list.items.some((mapping) => mapping.ktCertified === true));

/** After a failed refresh the last answer stands. */
const hasNoAnswer = (read: { isError: boolean; currentData?: unknown }) => read.isError && !read.currentData;

/** Whether the user's company, and the one that owns the route's location, are certified dealers of the automation brand. */
export function useDealerVerification() {
  const { locationId = "" } = useParams();
  const own = useDealerMappings(undefined, { refetchOnMountOrArgChange: FRESH_SECONDS });
  const owner = useLocationDealerMappings({ locationId }, { skip: !locationId, refetchOnMountOrArgChange: FRESH_SECONDS });

  const loggedDealerNotVerified = hasNoAnswer(own) || lacksCertification(own.currentData);
  const ownerDealerNotVerified = hasNoAnswer(owner) || lacksCertification(owner.currentData);
  return {
    loggedDealerNotVerified,
    ownerDealerNotVerified,
    dealerNotVerified: loggedDealerNotVerified || ownerDealerNotVerified,
    dealerMappingExistsButNotKTCertified: [own, owner].some(
      ({ currentData }) => currentData?.items.length && lacksCertification(currentData),
    ),
    isLoadingDealerMapping: own.isLoading || owner.isLoading,
    isFetchingDealerMapping: own.isFetching || owner.isFetching,
    errorGettingDealerMappingInformation: own.isError || owner.isError,
    retryDealerMapping() {
      for (const read of [own, owner]) if (read.isError) read.refetch();
    },
  };
}
