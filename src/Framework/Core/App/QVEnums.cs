namespace Quorvel.Framework.Core.App;

public enum QVPlatform
{
    UNKNOWN = 0,
    ENGINE_EDITOR = 1,
    IOS = 2,
    ANDROID = 3,
    AMAZON = 4,
}

public enum QVEnvironment
{
    UNKNWON = 0,
    DEVELOPMENT = 1,
    TEST = 2,
    STAGING = 3,
    PRODUCTION = 4,
}

public enum QVMode
{
    DEBUG = 0,
    PRODUCTION = 1,
    PRODUCTION_DEBUG = 2,
}
