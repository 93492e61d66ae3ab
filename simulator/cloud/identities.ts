import { requireAppToken } from "./apiToken";

type Identity = Record<string, unknown>;

/** How each robot presents itself when it talks with people. An update replaces the whole record. */
export function createIdentities() {
  const identities = new Map<string, Identity>();
  const find = (robot: string) => {
    const identity = identities.get(robot) ?? {
      robot_acc: robot,
      nickname: "Stella",
      character: { mood: "curious", formality: 0.3 },
      greeting: "你好，很高兴见到你。",
      voice: "Jennifer",
    };
    identities.set(robot, identity);
    return identity;
  };
  const service = requireAppToken(["/tivra-manage", "/tivra-manage-beta"], {
    "GET /v1/agent/robots/:robot/identity": ({ params }) => ({ body: { data: find(params.robot!) } }),
    "PUT /v1/agent/robots/:robot/identity": ({ params, body }) => {
      if (body?.robot_acc !== params.robot) return { status: 400, body: { message: "It names another robot" } };
      identities.set(params.robot!, body);
      return { body: { data: body } };
    },
  });
  return { service, identities, find };
}
